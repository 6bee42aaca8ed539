/*
 * Builds a long hall whose dry aisle runs between two slime basins, from a porch at negative x to
 * a raised choir at positive x. A loop over s mirrors galleries, pillars, steps and most pickups
 * across the aisle by flipping y. What exists once or differs between the sides, such as the loft
 * and the gallery weapons, is placed outside that loop.
 */
import type { Builder } from '../rules/builder.ts';

/** A chapel under slime, a rose window, one dry aisle. */
export function build(b: Builder): void {
  b.hull(-960, -480, -80, 960, 480, 560, { floor: 'gfloor', wall: 'gwall', ceil: 'gceil' });
  // The nave is flooded on both sides of the aisle.
  b.box(-576, -60, -80, 576, 60, 0, 'marble', { side: 'gskull' });
  b.box(-576, -480, -80, 576, -60, -52, 'gfloor');
  b.box(-576, 60, -80, 576, 480, -52, 'gfloor');
  // The slime is 16 deep over a floor at -52, and its surface lies 36 below the aisle.
  b.lava(-576, -480, -52, 576, -60, -36, 'slime');
  b.lava(-576, 60, -52, 576, 480, -36, 'slime');
  // The porch in the west, the choir in the east.
  b.box(-960, -480, -80, -576, 480, 0, 'gfloor', { side: 'gskull' });
  b.box(576, -480, -80, 960, 480, 0, 'gfloor', { side: 'gskull' });
  b.box(736, -200, 0, 960, 200, 48, 'marble', { side: 'gtrim' });
  b.stairs(672, -120, 736, 120, 0, 48, 'x+', 'marble', { side: 'gtrim' });
  b.box(856, -60, 48, 912, 60, 84, 'gskull', { top: 'marble' });
  // The plate lies between the top of the steps at 736 and the block that begins at 856.
  b.item('plate', 800, 0, 48);
  b.decal('rosewin', [959, 0, 330], 300, [-1, 0, 0], true);
  b.light([860, 0, 330], 620, [0.95, 0.45, 0.5]);
  b.light([700, 0, 200], 420, [0.8, 0.55, 0.9]);
  for (const s of [-1, 1]) {
    // Galleries above the slime, and graves to hop over it.
    b.box(-576, 336 * s, 160, 736, 480 * s, 176, 'gwood', { side: 'gtrim', bottom: 'gceil' });
    b.stairs(-820, 352 * s, -576, 480 * s, 0, 176, 'x+', 'gfloor2', { side: 'gwall' });
    for (const x of [-480, -240, 0, 240, 480]) {
      b.pillar(x, 316 * s, -80, 160, 18, 'marble');
      // Lower and upper pillars share their x and y and leave out 160 to 176, the thickness of the
      // gallery, whose edge at 336 they stand just in front of.
      b.pillar(x, 316 * s, 176, 560, 14, 'marble');
      b.decal('candle', [x, 290 * s, 210], 26, [0, -s, 0], true);
    }
    // Out of it again, with wet feet.
    for (const x of [-240, 240]) b.stairs(x - 34, 60 * s, x + 34, 128 * s, -52, 0, s > 0 ? 'y-' : 'y+', 'gfloor2');
    // The flights lead out at the ends, up towards x = -576 for the porch and x = 576 for the
    // choir; hence the direction follows the sign of x.
    for (const x of [-576, 496]) b.stairs(x, 250 * s, x + 80, 320 * s, -52, 0, x < 0 ? 'x-' : 'x+', 'gfloor2');
    for (const x of [-360, -120, 120, 360]) {
      b.box(x - 44, 130 * s, -80, x + 44, 220 * s, 0, 'gskull', { top: 'marble' });
      // A step between aisle and grave: its top at -12 is 12 below both and 24 above the slime.
      // The items on the graves below reuse these x values, so the two must be moved together.
      b.box(x - 30, 60 * s, -80, x + 30, 130 * s, -12, 'gfloor2');
    }
    b.item('shotgun', -360, 176 * s, 0);
    b.item('health', 120, 176 * s, 0);
    b.item('health', 640, 400 * s, 0);
    b.item('bullets', -120, 176 * s, 0);
    b.item('shells', 360, 176 * s, 0);
    b.items3('shard', -200, 400 * s, 176, 80, 0);
    b.spawn(-880, 240 * s, 0, -20 * s);
    b.spawn(-640, 240 * s, 0, -60 * s);
    // Flipping y flips the turn away from the axis: 220 for s = 1 and 140 for s = -1, both looking
    // inwards and to the west.
    b.spawn(640, 300 * s, 0, 180 + 40 * s);
    b.spawn(-440, 420 * s, 176, 0);
    b.spawn(680, 420 * s, 176, 180);
    b.light([-780, 240 * s, 190], 480, [1, 0.78, 0.5]);
    b.light([-120, 420 * s, 300], 420, [1, 0.75, 0.45]);
    b.light([420, 420 * s, 300], 400, [1, 0.75, 0.45]);
    b.light([-300, 200 * s, 60], 340, [0.4, 1, 0.3]);
    b.light([300, 200 * s, 60], 340, [0.4, 1, 0.3]);
  }
  // The organ loft over the porch joins the galleries.
  b.box(-960, -352, 240, -700, 352, 256, 'gwood', { side: 'gtrim', bottom: 'gceil' });
  // The pad reaches from -654 to -586 and so stays clear of the loft's edge at -700; the flight
  // goes up in front of it and lands 70 behind the edge.
  b.jumppad(-620, 0, 0, 34, -770, 0, 256, { over: 120 });
  b.ramp(-700, -352, -576, -336, 160, 176, 250, 'x-', 'gwood');
  b.box(-960, -160, 256, -900, 160, 560, 'gwood', { side: 'organ' });
  b.item('railgun', -860, -120, 256);
  b.item('slugs', -860, 120, 256);
  b.item('rocketlauncher', 0, 0, 0);
  b.item('rockets', -160, 0, 0);
  b.item('grenadelauncher', 520, 410, 176);
  b.item('grenades', 440, 410, 176);
  b.item('lightninggun', 520, -410, 176);
  b.item('lightning', 440, -410, 176);
  b.item('compote', 900, 300, 0);
  b.item('medkit', 900, -300, 0);
  b.jumppad(680, -380, 0, 30, 640, -420, 176, { over: 50 });
  b.jumppad(680, 380, 0, 30, 640, 420, 176, { over: 50 });
  b.light([-820, 0, 400], 420, [1, 0.8, 0.55]);
  b.light([0, 0, 360], 520, [0.8, 0.8, 1]);
  b.closet(850, 380, 948, 468, 0, 'x-', 'gwall', 'regen');
}
