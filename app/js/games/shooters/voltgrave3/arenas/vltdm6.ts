/*
 * Builds a square yard with a roofed pavilion in its middle and a walled lane along each side. One
 * side is described in the coordinates of the first quarter, and the loop sets it four times
 * through turn(), which rotates a point by at quarter turns. Small helpers apply that rotation to
 * boxes, items and spawns; a call that goes to the builder directly must turn its own points.
 */
import type { Builder } from '../rules/builder.ts';

/** A yard under the open sky with four gates, and a roof for the patient. */
export function build(b: Builder): void {
  b.hull(-1088, -1088, 0, 1088, 1088, 240, { floor: 'cobble', wall: 'gbrick' });
  b.skyShell(-1120, -1120, 240, 1120, 1120, 900);
  // The pavilion: its roof can be reached by one slow lift of air, and is seen from everywhere.
  for (const x of [-150, 150]) for (const y of [-150, 150]) b.pillar(x, y, 0, 176, 20, 'marble');
  b.box(-200, -200, 176, 200, 200, 192, 'rooftile', { side: 'gtrim', bottom: 'gwood' });
  b.pyramid(0, 0, 192, 250, 90, 4, 'rooftile');
  b.cyl(0, 0, 60, 0, 24, 8, 'marble');
  b.item('quad', 0, 0, 24);
  b.item('plate', 150, 0, 192);
  b.item('railgun', -150, 0, 192);
  b.item('slugs', 0, 150, 192);
  for (let at = 0; at < 4; at++) {
    // Quarter turns by swapping and negating keep the coordinates exact: (704, 72) becomes (-72,
    // 704), (-704, -72) and (72, -704).
    const turn = (x: number, y: number): [number, number] =>
      at === 0 ? [x, y] : at === 1 ? [-y, x] : at === 2 ? [-x, -y] : [y, -x];
    const box = (x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, mat: string, o = {}) => {
      // Only two opposite corners are turned. Afterwards the first may have the larger x or y, so
      // this counts on the builder taking corners in either order.
      const [from, to] = [turn(x0, y0), turn(x1, y1)];
      return b.box(from[0], from[1], z0, to[0], to[1], z1, mat, o);
    };
    const dir = (['x+', 'y+', 'x-', 'y-'] as const)[at]!;
    // A gate in the middle of the inner wall, a walk on top of it, and a lane behind it.
    box(704, -1088, 0, 752, -560, 144, 'gbrick', { top: 'gtrim' });
    box(704, -440, 0, 752, -72, 144, 'gbrick', { top: 'gtrim' });
    // This piece ends at 704, where the next quarter's wall begins. That one starts at the outer
    // wall and crosses this lane, closing it at one end up to 144.
    box(704, 72, 0, 752, 704, 144, 'gbrick', { top: 'gtrim' });
    box(704, -72, 120, 752, 72, 144, 'gtrim');
    box(704, -560, 120, 752, -440, 144, 'gtrim');
    box(752, -300, 128, 880, 704, 144, 'gwood', { side: 'gtrim', bottom: 'gceil' });
    for (const y of [-290, -60, 200, 460, 690]) box(864, y - 8, 0, 880, y + 8, 128, 'gwood');
    // The flight rises to y = -300, where the walk begins at the same height of 144. Its direction
    // has to turn with it: y+ in the first quarter becomes x- in the second.
    const stair = [turn(760, -540), turn(872, -300)] as const;
    b.stairs(
      stair[0][0],
      stair[0][1],
      stair[1][0],
      stair[1][1],
      0,
      144,
      (['y+', 'x-', 'y-', 'x+'] as const)[at]!,
      'cobble',
      { side: 'gbrick' },
    );
    void dir;
    const put = (key: Parameters<Builder['item']>[0], x: number, y: number, z: number) => b.item(key, ...turn(x, y), z);
    // The yaw grows by 90 for each quarter, in the same sense as turn(), so a spawn looks at the
    // same things on every side.
    const here = (x: number, y: number, z: number, yaw: number) => b.spawn(...turn(x, y), z, yaw + at * 90);
    // Every lane has its weapon.
    put((['rocketlauncher', 'lightninggun', 'plasmagun', 'grenadelauncher'] as const)[at]!, 960, 0, 0);
    // Weapon and ammunition are paired by position in the two lists, so both must keep the same
    // order.
    put((['rockets', 'lightning', 'cells', 'grenades'] as const)[at]!, 960, 80, 0);
    put('health', 960, 400, 0);
    put('health', 480, 480, 0);
    // Opposite sides get the same: quarters 1 and 3 a jacket, 0 and 2 the big health.
    put(at % 2 ? 'jacket' : 'bighealth', 820, 520, 144);
    put(at % 2 ? 'shotgun' : 'bullets', 480, -200, 0);
    put('bandage', 820, 240, 144);
    here(1000, -200, 0, 90);
    here(600, 600, 0, 225);
    here(820, 120, 144, 180);
    box(380, 300, 0, 460, 380, 60, 'crate');
    if (at % 2) box(380, 380, 0, 440, 440, 30, 'crate');
    const [lx, ly] = turn(960, 200);
    b.light([lx, ly, 150], 460, [1, 0.72, 0.42]);
    const [mx, my] = turn(816, -60);
    b.light([mx, my, 90], 260, [1, 0.72, 0.42]);
  }
  // The slow way up.
  b.jumppad(-330, 330, 0, 34, -160, 160, 192, { over: 330 });
  b.jumppad(330, -330, 0, 34, 160, -160, 192, { over: 330 });
  // Three outer corners hold one item each; the closet below fills the fourth.
  b.item('compote', 1000, 1000, 0);
  b.item('medkit', 1000, -1000, 0);
  b.item('teleporter', -1000, 1000, 0);
  b.light([0, 0, 120], 340, [1, 0.8, 0.5]);
  b.closet(-1076, -1076, -970, -970, 0, 'x+', 'gbrick', 'regen');
}
