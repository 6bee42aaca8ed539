/*
 * Builds two storeys joined by one rectangular hole, with a pair of jump pads beneath it as the
 * way up. The loop over s mirrors x for most things and also flips y for a few benches and
 * pickups, which are then turned by half. Single items below the loop give the two ends and the
 * two floors different weapons.
 */
import type { Builder } from '../rules/builder.ts';

/** Two floors and a single hole between them. */
export function build(b: Builder): void {
  b.hull(-640, -448, 0, 640, 448, 432, { floor: 'techfloor', wall: 'techwall', ceil: 'gceil' });
  // The upper floor, whole but for the hole.
  const upper = { side: 'gtrim', bottom: 'gceil' };
  // Four slabs frame the hole, which spans -144 to 144 in x and -112 to 112 in y. Pads, kerbs and
  // landings depend on these numbers.
  b.box(-640, -448, 200, -144, 448, 216, 'gmetal', upper);
  b.box(144, -448, 200, 640, 448, 216, 'gmetal', upper);
  b.box(-144, 112, 200, 144, 448, 216, 'gmetal', upper);
  b.box(-144, -448, 200, 144, -112, 216, 'gmetal', upper);
  for (const s of [-1, 1]) {
    // Kerbs of 24 stand on the two long edges only; the short ones stay open because the pads fly
    // out over them.
    b.box(-144, 112 * s, 216, 144, 124 * s, 240, 'gtrim');
    // Below: pillars and two cabins; above: benches to hide behind.
    b.wall(-360 * s, 120, 0, -340 * s, 448, 200, 'tech', [{ from: 240, to: 340, top: 120 }]);
    // The door range lies on the negative side of y, mirrored by hand with the smaller number
    // first.
    b.wall(-360 * s, -448, 0, -340 * s, -120, 200, 'tech', [{ from: -340, to: -240, top: 120 }]);
    b.pillar(220 * s, 220, 0, 200, 20, 'tech', 'gmetal');
    b.pillar(220 * s, -220, 0, 200, 20, 'tech', 'gmetal');
    b.box(300 * s, -120, 216, 340 * s, 120, 272, 'tech', { top: 'gtrim' });
    b.box(400 * s, 240 * s, 216, 520 * s, 280 * s, 280, 'tech', { top: 'gtrim' });
    // Up through the hole; whoever comes down must not come down here.
    b.jumppad(96 * s, 0, 0, 30, 216 * s, 0, 216, { over: 130 });
    b.item('health', 560 * s, 360, 0);
    b.item('health', 560 * s, -360 * s, 216);
    b.item('bullets', 440 * s, 0, 0);
    b.spawn(560 * s, 0, 0, s > 0 ? 180 : 0);
    b.spawn(480 * s, -320, 0, s > 0 ? 160 : 20);
    b.spawn(560 * s, 60, 216, s > 0 ? 180 : 0);
    b.spawn(400 * s, -380, 216, s > 0 ? 140 : 40);
    b.lamp(400 * s, 200, 430, 460, [0.75, 0.85, 1]);
    b.lamp(400 * s, -200, 430, 460, [0.75, 0.85, 1]);
    // It hangs 2 below the underside of the upper floor, just as the lamps at 430 hang 2 below the
    // ceiling.
    b.lamp(240 * s, 0, 198, 10);
    b.light([280 * s, 60, 140], 380, [1, 0.78, 0.5]);
    b.light([500 * s, -280, 140], 340, [1, 0.78, 0.5]);
    b.light([500 * s, 280, 140], 340, [0.6, 1, 0.7]);
  }
  // The plate lies upstairs at one end and the compote downstairs at the other, so nobody guards
  // both from one spot.
  b.item('plate', 0, 360, 216);
  b.item('compote', 0, -360, 0);
  b.item('railgun', -560, 0, 216);
  b.item('slugs', -560, -120, 216);
  b.item('rocketlauncher', 480, 280, 0);
  b.item('rockets', -480, -280, 0);
  b.item('plasmagun', 0, 320, 0);
  b.item('cells', 80, 320, 0);
  b.item('lightninggun', 0, -360, 216);
  b.item('lightning', 80, -360, 216);
  b.items3('shard', 520, -40, 216, 0, 40);
  b.light([0, 0, 330], 420, [1, 0.7, 0.5]);
  b.light([0, 300, 330], 340, [0.8, 0.85, 1]);
  b.light([0, -300, 330], 340, [0.8, 0.85, 1]);
  b.closet(544, -436, 628, -350, 0, 'y+', 'techwall', 'medkit');
}
