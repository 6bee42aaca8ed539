/*
 * Lays out a lava channel between two raised banks, crossed by a wide bridge at positive y, a
 * broken one at negative y and a row of stones between them. The function only issues calls to the
 * builder it is handed and returns nothing. One loop makes both banks by mirroring x with s = 1
 * and -1, while the signs and the upper weapons flip y as well and so are turned by half.
 */
import type { Builder } from '../rules/builder.ts';

/** Two bridges over lava. The left one matters. */
export function build(b: Builder): void {
  b.hull(-1120, -640, -240, 1120, 640, 200, { floor: 'gfloor', wall: 'gbrick' });
  b.skyShell(-1152, -672, 200, 1152, 672, 640);
  b.lava(-352, -640, -240, 352, 640, -176);
  // The left bridge: wide, with towers, and with what everybody wants.
  b.box(-352, 248, -24, 352, 392, 0, 'gfloor2', { side: 'gtrim', bottom: 'gwood' });
  for (const x of [-200, 0, 200]) b.box(x - 24, 288, -240, x + 24, 352, -24, 'gbrick');
  // The posts stand just outside the deck, at y 232 to 248 and 392 to 408, so the full width from
  // 248 to 392 stays free to walk.
  for (const x of [-352, 336]) for (const y of [232, 392]) b.box(x, y, -24, x + 16, y + 16, 64, 'gtrim');
  b.item('quad', 0, 320, 0);
  b.item('jacket', -240, 320, 0);
  b.item('rockets', 240, 320, 0);
  // Each bank has its own left.
  for (const s of [1, -1]) {
    b.box(-360 * s, 430 * s, 0, -352 * s, 438 * s, 116, 'gwood');
    b.box(-360 * s, 522 * s, 0, -352 * s, 530 * s, 116, 'gwood');
    b.box(-359 * s, 424 * s, 54, -353 * s, 536 * s, 114, 'gwood');
    // The sign hangs 0.4 in front of the posts and 1.4 in front of the board, so the faces do not
    // coincide, and its normal points towards the bank that reads it.
    b.decal('left', [-360.4 * s, 480 * s, 84], 108, [-s, 0, 0]);
  }
  // The right one: narrow, broken, and nobody knows why they defend it.
  b.box(-352, -340, -24, -60, -276, 0, 'gwood', { side: 'gtrim' });
  b.box(60, -340, -24, 352, -276, 0, 'gwood', { side: 'gtrim' });
  // The middle piece lies 16 lower than the two ends and is 8 narrower on either side; the shells
  // have to use its top, -16, and not the deck's 0.
  b.box(-60, -332, -40, 60, -284, -16, 'gwood', { side: 'gtrim' });
  b.item('shells', 0, -308, -16);
  b.item('bandage', 160, -308, 0);
  b.item('bandage', -160, -308, 0);
  // For the brave: stones in the lava lead to the compote.
  for (const x of [-280, -200, -120, -40, 40, 120, 200, 280]) b.cyl(x, 0, 52, -240, -150, 6, 'gbrick');
  // No stone is centred here, but those at -40 and 40 have a radius of 52 and overlap under it.
  // Their tops at -150 stand 26 above the lava.
  b.item('compote', 0, 0, -150);
  for (const s of [-1, 1]) {
    // A bank, two floors high on its outer half.
    b.box(352 * s, -640, -240, 1120 * s, 640, 0, 'gfloor', { side: 'gskull' });
    b.box(352 * s, -28, -240, 300 * s, 28, -150, 'gbrick');
    b.box(832 * s, -640, 0, 1120 * s, -160, 144, 'gfloor2', { side: 'gbrick' });
    b.box(832 * s, 160, 0, 1120 * s, 640, 144, 'gfloor2', { side: 'gbrick' });
    // This slab joins the two blocks at 144 and leaves 128 of headroom below, where the rocket
    // launcher and two of the spawns are.
    b.box(832 * s, -160, 128, 1120 * s, 160, 144, 'gfloor2', { side: 'gtrim', bottom: 'gceil' });
    b.stairs(600 * s, 520, 832 * s, 640, 0, 144, s > 0 ? 'x+' : 'x-', 'gfloor2', { side: 'gbrick' });
    b.stairs(600 * s, -640, 832 * s, -520, 0, 144, s > 0 ? 'x+' : 'x-', 'gfloor2', { side: 'gbrick' });
    // Cover on the bank.
    b.box(540 * s, 60, 0, 588 * s, 220, 72, 'gbrick', { top: 'gtrim' });
    b.box(540 * s, -220, 0, 588 * s, -60, 72, 'gbrick', { top: 'gtrim' });
    b.pillar(420 * s, 560, 0, 200, 20, 'marble');
    b.pillar(420 * s, -560, 0, 200, 20, 'marble');
    // Up again from the stones.
    b.jumppad(280 * s, 0, -150, 26, 460 * s, 0, 0, { over: 150 });
    b.item('rocketlauncher', 1000 * s, 0, 0);
    // The sign of y follows s here, so the railgun lies at (1000, 400) and (-1000, -400), and the
    // plasmagun takes the other two corners.
    b.item('railgun', 1000 * s, 400 * (s > 0 ? 1 : -1), 144);
    b.item('slugs', 1000 * s, 560 * (s > 0 ? 1 : -1), 144);
    b.item('plasmagun', 1000 * s, -400 * (s > 0 ? 1 : -1), 144);
    b.item('cells', 1000 * s, -560 * (s > 0 ? 1 : -1), 144);
    b.item('grenadelauncher', 680 * s, 0, 0);
    b.item('shotgun', 480 * s, -440, 0);
    b.item('health', 720 * s, 320, 0);
    b.item('health', 720 * s, -320, 0);
    b.item('bullets', 480 * s, 440, 0);
    b.items3('shard', 920 * s, -40, 144, 0, 40);
    b.spawn(1040 * s, 80, 0, s > 0 ? 180 : 0);
    b.spawn(1040 * s, -80, 0, s > 0 ? 180 : 0);
    b.spawn(920 * s, 440, 144, s > 0 ? 180 : 0);
    b.spawn(920 * s, -440, 144, s > 0 ? 180 : 0);
    // Mirroring x turns a yaw into 180 minus itself: 160 becomes 20, and 200 below becomes -20.
    b.spawn(680 * s, 200, 0, s > 0 ? 160 : 20);
    b.spawn(440 * s, -160, 0, s > 0 ? 200 : -20);
    b.light([976 * s, 0, 100], 300, [1, 0.7, 0.4]);
    b.light([640 * s, 360, 180], 420, [1, 0.8, 0.6]);
    b.light([640 * s, -360, 180], 420, [1, 0.8, 0.6]);
    b.light([1000 * s, 480, 260], 320, [0.8, 0.8, 1]);
    b.light([1000 * s, -480, 260], 320, [0.8, 0.8, 1]);
  }
  b.closet(476, 560, 588, 628, 0, 'y-', 'gbrick', 'teleporter');
  for (const y of [-480, 0, 480]) b.light([0, y, -120], 420, [1, 0.42, 0.12]);
}
