/*
 * Exits with 0 on success, 1 on failure, 2 on wrong arguments.
 */
using Packer;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Packer <content folder> <output folder>");
    return 2;
}
return new PackRun(args[0], args[1], Console.Out).Run() ? 0 : 1;
