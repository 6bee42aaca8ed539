/*
 * Builds a square, open arena around a shaft with three decks at heights 224, 480 and 736, linked
 * by jump pads. Most places on the tower are given as a radius and an angle, which polar() turns
 * into x and y. Pads and deck items are placed twice, half a turn apart, pillars and lights four
 * times, and the sheds at the walls once for each sign of s.
 */
import type { Builder } from '../rules/builder.ts';
import { DEG } from '../rules/core.ts';

/** A tower of jump pads with the rail gun on top, seen and heard by all. */
export function build(b: Builder): void {
  b.hull(-800, -800, 0, 800, 800, 320, { floor: 'techfloor', wall: 'techwall' });
  b.skyShell(-832, -832, 320, 832, 832, 1180);
  // The tower: three round decks on a shaft, each smaller than the last.
  const polar = (r: number, degrees: number) => [r * Math.cos(degrees * DEG), r * Math.sin(degrees * DEG)] as const;
  b.cyl(0, 0, 72, 0, 720, 8, 'tech', { top: 'techfloor' });
  b.ring(0, 0, 72, 276, 208, 224, 12, 'techfloor', { side: 'gtrim', bottom: 'gmetal' });
  // Pairs of a centre angle and a width, in radians. The centres must match the first deck's pads,
  // which stand at 90 and 270 degrees, or those would throw people against the underside of the
  // second deck.
  const holes = [90, -90].map((angle) => [angle * DEG, 20 * DEG] as const);
  b.ring(0, 0, 72, 226, 464, 480, 12, 'techfloor', { side: 'gtrim', bottom: 'gmetal', gaps: holes });
  b.cyl(0, 0, 140, 720, 736, 12, 'techfloor', { side: 'gtrim', bottom: 'gmetal' });
  b.item('railgun', 0, 0, 736);
  b.item('slugs', 80, 40, 736);
  b.light([0, 0, 820], 420, [0.3, 1, 0.5]);
  // Start and target are each given as radius, angle in degrees and height.
  const pad = (from: number, a0: number, z0: number, to: number, a1: number, z1: number, over: number) =>
    b.jumppad(...polar(from, a0), z0, 32, ...polar(to, a1), z1, { over });
  for (const half of [0, 180]) {
    // Up to the first deck, from there through a hole to the second, and past its edge on to the top.
    pad(430, 45 + half, 0, 200, 45 + half, 224, 90);
    pad(430, 135 + half, 0, 200, 135 + half, 224, 90);
    pad(168, 90 + half, 224, 150, 142 + half, 480, 150);
    // Radius 188 less the pad's 32 leaves 156, which clears the top deck's 140, so the flight
    // rises beside the edge and then comes in to 92.
    pad(188, half, 480, 92, half, 736, 210);
    const put = (key: 'plasmagun' | 'cells' | 'health' | 'bullets', r: number, angle: number, z: number) =>
      b.item(key, ...polar(r, angle + half), z);
    put('plasmagun', 190, 0, 224);
    put('cells', 230, 15, 224);
    put('bullets', 200, 165, 224);
    put('health', 150, 30, 480);
  }
  b.item('plate', ...polar(150, 215), 480);
  b.items3('shard', -60, 0, 736, -30, 0, 2);
  for (let at = 0; at < 4; at++) {
    const angle = at * 90 + 45;
    const side = at % 2 ? ([0.6, 0.8, 1] as const) : ([1, 0.8, 0.6] as const);
    b.pillar(...polar(640, angle), 0, 320, 28, 'tech', 'gmetal');
    b.light([...polar(540, angle + 22), 180], 430, [...side]);
    b.light([...polar(190, angle + 20), 360], 320, [0.7, 0.85, 1]);
    b.light([...polar(330, angle), 120], 300, [...side]);
    // The spawn stands at angle + 45, so angle + 225 looks straight at the tower; the next one
    // looks at a right angle to its radius, along a circle around it.
    b.spawn(...polar(700, angle + 45), 0, angle + 225);
    b.spawn(...polar(560, angle + 20), 0, angle + 110);
  }
  // Sheds along the walls, so that nobody crosses the open floor without a choice.
  for (const s of [-1, 1]) {
    b.box(-360 * s, 560 * s, 112, 360 * s, 800 * s, 128, 'techfloor', { side: 'gtrim', bottom: 'gceil' });
    // The side walls end at 680, while the arena wall is at 800. At the end without stairs this
    // leaves a way through under the roof.
    b.box(-360 * s, 560 * s, 0, -328 * s, 680 * s, 112, 'tech');
    b.box(328 * s, 560 * s, 0, 360 * s, 680 * s, 112, 'tech');
    b.box(-60 * s, 560 * s, 0, 60 * s, 592 * s, 112, 'tech');
    // The foot is at 560 and the top at 360, where the roof begins, so the climb runs back towards
    // the middle: x- for s = 1.
    b.stairs(360 * s, 700 * s, 560 * s, 800 * s, 0, 128, s > 0 ? 'x-' : 'x+', 'techfloor', { side: 'tech' });
    b.item('rocketlauncher', 0, 740 * s, 0);
    b.item('rockets', -80 * s, 740 * s, 0);
    b.item('jacket', -280 * s, 740 * s, 128);
    b.item('lightninggun', 720 * s, 0, 0);
    // Here y does not take the sign, so ammunition and health are mirrored across x instead of
    // turned by half like the shed.
    b.item('lightning', 720 * s, 80, 0);
    b.item('health', 720 * s, -120, 0);
    b.item('shotgun', 480 * s, -480 * s, 0);
    b.item('shells', 560 * s, -480 * s, 0);
    b.item('health', 160 * s, 680 * s, 0);
    b.light([0, 690 * s, 80], 300, [1, 0.7, 0.4]);
    b.light([200 * s, 690 * s, 210], 300, [0.8, 0.85, 1]);
    b.spawn(200 * s, 740 * s, 128, s > 0 ? -110 : 70);
  }
  b.closet(-788, -788, -690, -690, 0, 'x+', 'techwall', 'battlesuit');
}
