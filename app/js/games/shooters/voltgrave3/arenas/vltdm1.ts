import type { Builder } from '../rules/builder.ts';

/** The hall turned by half: what stands left of one start stands left of the other, too. */
const sides = [1, -1] as const;

/** A hall that mirrors itself, armour to the left of the start, a beam across the middle, and somebody on it. */
export function build(b: Builder): void {
  b.hull(-1248, -512, -112, 1248, 512, 480, { floor: 'gfloor', wall: 'gwall', ceil: 'gceil' });
  // The floor leaves a pit of lava around the island where the rail lies.
  b.box(-192, -512, -112, 192, -256, 0, 'gfloor', { side: 'gskull' });
  b.box(-192, 256, -112, 192, 512, 0, 'gfloor', { side: 'gskull' });
  b.lava(-192, -256, -112, 192, 256, -44);
  b.cyl(0, 0, 84, -112, 0, 8, 'gfloor2', { side: 'gtrim' });
  b.item('railgun', 0, 0, 0);
  // The beam.
  b.box(-26, -352, 176, 26, 352, 192, 'gwood', { side: 'gtrim' });
  b.items3('shard', 0, -80, 192, 0, 80);
  b.decal('emblem', [0, 511, 330], 190, [0, -1, 0]);
  b.decal('demon', [0, -511, 330], 190, [0, 1, 0]);
  for (const s of sides) {
    const box = (x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, mat: string, o = {}) =>
      b.box(x0 * s, y0 * s, z0, x1 * s, y1 * s, z1, mat, o);
    box(-1248, -512, -112, -192, 512, 0, 'gfloor', { side: 'gskull' });
    box(-192, -32, -112, -76, 32, 0, 'gfloor2', { side: 'gtrim' });
    // A gallery along the long side, with stairs at one end and a leap at the other.
    box(-560, 352, 176, 640, 512, 192, 'gfloor2', { side: 'gtrim', bottom: 'gceil' });
    b.stairs(-800 * s, 352 * s, -560 * s, 512 * s, 0, 192, s > 0 ? 'x+' : 'x-', 'gfloor2', { side: 'gwall' });
    for (const x of [-520, -280, 280, 600]) b.pillar(x * s, 372 * s, 0, 176, 16, 'marble');
    for (const x of [-420, -200, 200, 420]) b.pillar(x * s, 372 * s, 192, 480, 12, 'marble');
    // The end wall has two doors below and a window above; behind it lies a chamber with a pad.
    b.wall(-912 * s, -512, 0, -880 * s, 512, 480, 'gwall', [
      { from: -s * 240 - 64, to: -s * 240 + 64, top: 128 },
      { from: s * 200 - 64, to: s * 200 + 64, top: 128 },
      { from: -56, to: 56, bottom: 192, top: 320 },
    ]);
    b.jumppad(-1120 * s, 0, 0, 36, -800 * s, 0, 0, { over: 250 });
    b.item('plasmagun', -1100 * s, 400 * s, 0);
    b.item('cells', -1180 * s, 400 * s, 0);
    b.items3('bandage', -980 * s, -160 * s, 0, 0, 60 * s);
    b.item('health', -1000 * s, -440 * s, 0);
    b.spawn(-1190 * s, 240 * s, 0, s > 0 ? -30 : 150);
    b.spawn(-1190 * s, -240 * s, 0, s > 0 ? 30 : 210);
    // The start, and the armour to its left.
    b.spawn(-800 * s, 0, 0, s > 0 ? 0 : 180);
    b.spawn(-600 * s, -440 * s, 0, s > 0 ? 45 : 225);
    b.spawn(400 * s, 440 * s, 192, s > 0 ? 200 : 20);
    b.item('jacket', -440 * s, 440 * s, 0);
    b.item('rocketlauncher', 560 * s, 440 * s, 192);
    b.item('rockets', 480 * s, 440 * s, 192);
    b.item('health', -320 * s, 440 * s, 192);
    b.item('health', 120 * s, 440 * s, 192);
    b.item('shotgun', -520 * s, 0, 0);
    b.item('shells', -520 * s, 80 * s, 0);
    b.item('slugs', -280 * s, -440 * s, 0);
    b.item('bullets', -680 * s, 200 * s, 0);
    for (const x of [-720, -360]) b.lamp(x * s, 120 * s, 478, 700, [1, 0.86, 0.66]);
    b.lamp(-1080 * s, 160 * s, 478, 700, [0.75, 0.82, 1]);
    b.light([-480 * s, 450 * s, 120], 240, [1, 0.7, 0.4]);
    b.light([400 * s, 450 * s, 120], 240, [1, 0.7, 0.4]);
  }
  b.closet(-1236, -500, -1130, -400, 0, 'x+', 'gwall', 'regen');
  b.lamp(0, 200, 478, 560, [1, 0.9, 0.75]);
  b.lamp(0, -200, 478, 560, [1, 0.9, 0.75]);
}
