/*
 * Builds four halls around a lava pit with a deck above it, and links them by five teleporters.
 * The gates table holds position, facing and arrival yaw, and the last loop of build() derives
 * trigger, arrival point, frame and signs from it, so a gate is moved by changing its entry alone.
 * Most of the other furniture is set twice, turned by half through s.
 */
import type { Builder } from '../rules/builder.ts';
import type { Vec } from '../rules/records.ts';

/** Where each gate stands, and where one steps out of it; gate n leads to the next but one. */
const gates: readonly { at: readonly [number, number, number]; way: readonly [number, number]; yaw: number }[] = [
  { at: [-960, -600, 0], way: [1, 0], yaw: 0 },
  { at: [-960, 600, 0], way: [1, 0], yaw: 0 },
  { at: [960, 600, 0], way: [-1, 0], yaw: 180 },
  { at: [960, -600, 0], way: [-1, 0], yaw: 180 },
  { at: [0, 0, 208], way: [0, -1], yaw: -90 },
];

/** A works in which five teleporters form a knot. */
export function build(b: Builder): void {
  b.hull(-1000, -760, -96, 1000, 760, 400, { floor: 'gmetal', wall: 'techwall', ceil: 'gceil' });
  // Four halls around a furnace, with a deck above it.
  for (const sx of [-1, 1]) {
    // The two banks leave the strip between -160 and 160 open. The boxes further down close it
    // beyond y = -220 and 220, and what remains is the pit.
    b.box(160 * sx, -760, -96, 1000 * sx, 760, 0, 'techfloor', { side: 'rust' });
    b.wall(400 * sx, -760, 0, 432 * sx, 760, 400, 'rust', [
      { from: -640, to: -520, top: 128 },
      { from: -300, to: -180, top: 128 },
      { from: 180, to: 300, top: 128 },
      { from: 520, to: 640, top: 128 },
      { from: -60, to: 60, bottom: 192, top: 320 },
    ]);
    // This wall cuts the wing into two halls. The door's range is written out for either sign, so
    // that from stays below to; multiplying by sx would swap them.
    b.wall(432 * sx, -16, 0, 1000 * sx, 16, 400, 'techwall', [
      sx > 0 ? { from: 600, to: 720, top: 128 } : { from: -720, to: -600, top: 128 },
    ]);
  }
  b.box(-160, -760, -96, 160, -220, 0, 'techfloor', { side: 'rust' });
  b.box(-160, 220, -96, 160, 760, 0, 'techfloor', { side: 'rust' });
  b.lava(-160, -220, -96, 160, 220, -52);
  b.stairs(-50, 100, 50, 220, -96, 0, 'y+', 'rust'); // For those in a suit.
  b.box(-160, -180, 192, 160, 180, 208, 'grate', { side: 'gtrim' });
  for (const x of [-140, 140]) for (const y of [-160, 160]) b.cyl(x, y, 14, -96, 192, 6, 'rust');
  b.stairs(-60, -440, 60, -180, 0, 208, 'y+', 'grate', { side: 'rust' });
  // A dead end: the jetty runs from the deck to 440, and the bfg lies at 420, near its tip.
  b.box(-48, 180, 192, 48, 440, 208, 'grate', { side: 'gtrim' });
  b.item('bfg', 0, 420, 208);
  b.item('bfgammo', 0, -120, 208);
  // Pipes and kettles.
  for (const s of [-1, 1]) {
    b.cyl(280 * s, 380 * s, 60, 0, 170, 10, 'rust', { top: 'gmetal' });
    b.cyl(280 * s, -640 * s, 44, 0, 400, 10, 'rust');
    b.box(700 * s, 300 * s, 0, 800 * s, 400 * s, 60, 'crate');
    b.box(700 * s, 400 * s, 0, 780 * s, 440 * s, 30, 'crate');
    b.box(640 * s, -420 * s, 0, 760 * s, -300 * s, 48, 'crate');
    b.item('health', 840 * s, 360 * s, 0);
    b.item('health', 600 * s, -700 * s, 0);
    // The jacket lies on the crate that is 60 high, and its z must follow that height. The crate
    // of 30 beside it serves as a step.
    b.item('jacket', 750 * s, 350 * s, 60);
    b.item('bullets', 240 * s, 0, 0);
    b.item('rocketlauncher', 560 * s, 640 * s, 0);
    b.item('rockets', 640 * s, 700 * s, 0);
    b.item('lightninggun', 560 * s, -200 * s, 0);
    b.item('lightning', 560 * s, -120 * s, 0);
    b.item('grenadelauncher', 280 * s, 240 * s, 0);
    b.item('grenades', 280 * s, 560 * s, 0);
    b.item('shells', 840 * s, -200 * s, 0);
    b.spawn(880 * s, 200 * s, 0, s > 0 ? 135 : -45);
    b.spawn(880 * s, -400 * s, 0, s > 0 ? 200 : 20);
    b.spawn(500 * s, 400 * s, 0, s > 0 ? 120 : -60);
    b.spawn(240 * s, -480 * s, 0, s > 0 ? 100 : -80);
    // The two colour choices here and below give the four halls four different lights.
    b.light([700 * s, 400 * s, 300], 520, s > 0 ? [1, 0.75, 0.45] : [0.5, 0.8, 1]);
    b.light([700 * s, -400 * s, 300], 520, s > 0 ? [0.55, 1, 0.6] : [1, 0.6, 0.6]);
    b.light([280 * s, 600 * s, 300], 420, [1, 0.85, 0.65]);
    b.light([280 * s, -500 * s, 300], 420, [1, 0.85, 0.65]);
  }
  b.item('shotgun', 0, 660, 0);
  b.item('plasmagun', 0, -660, 0);
  b.item('cells', 80, -660, 0);
  b.item('compote', 0, 560, 0);
  b.items3('bandage', -40, -560, 0, 40, 0);
  b.lamp(0, 0, 398, 520, [1, 0.8, 0.55]);
  // The knot.
  gates.forEach(({ at: [x, y, z], way: [wx, wy] }, number) => {
    // Steps of two through five gates pass through them all before they repeat: 0, 2, 4, 1, 3 and
    // back to 0. With an even number of gates they would fall apart into separate loops.
    const to = gates[(number + 2) % gates.length]!;
    // One arrives 90 in front of the target gate, well clear of its trigger, which reaches only 12
    // from its centre. Gate 0 leads to gate 2 and so to (870, 600, 0).
    const dest: Vec = [to.at[0] + to.way[0] * 90, to.at[1] + to.way[1] * 90, to.at[2]];
    // Half sizes of the trigger: thin along the way out and wide across it. Gate 4 faces along y,
    // so its wx is 0 and the two change places.
    const [hx, hy] = wx ? [12, 36] : [36, 12];
    b.teleporter(x - hx, y - hy, z, x + hx, y + hy, z + 96, dest, to.yaw);
    b.decal('telepad', [x + wx * 14, y + wy * 14, z + 52], 88, [wx, wy, 0], true);
    for (const side of [-1, 1]) {
      const [px, py] = wx ? [x, y + side * 46] : [x + side * 46, y];
      b.box(px - 10, py - 10, z, px + 10, py + 10, z + 112, 'gtrim');
    }
    // The lintel. The extra 20 across the opening makes 36 + 20 = 56, the outer edge of the posts,
    // which stand at 46 with a half width of 10.
    b.box(
      x - hx - (wx ? 0 : 20),
      y - hy - (wx ? 20 : 0),
      z + 100,
      x + hx + (wx ? 0 : 20),
      y + hy + (wx ? 20 : 0),
      z + 116,
      'gtrim',
    );
    // The sign carries the gate's own number counted from one, not that of its target, and hangs
    // above the lintel, 1 in front of its face.
    b.decal(`knot${number + 1}`, [x + wx * 13, y + wy * 13, z + 140], 44, [wx, wy, 0], true);
  });
  b.closet(72, 672, 160, 748, 0, 'y-', 'rust', 'battlesuit');
}
