using Hearth;

namespace zr;

/// <summary>Checkpoints that the analytics service counts.</summary>
[ScriptVisible]
public enum BrightlineMarkEnum
{
    boot_app = 100,
    unzip_res = 120,
    check_update = 200,
    update_res = 220,
    load_res = 240,
    boot_sdk = 300,
    login_sdk = 320,
    list_gs = 400,
    login_gs = 420,
    cr_scene = 423,
    cr_begin = 427,
    create_role = 440,
    select_role = 460,
    enter_game = 500,
}
