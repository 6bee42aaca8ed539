/*
 * Builds a closed hall around a circular wall with a room inside and a walk on top. Lower doors,
 * lights and spawns sit at quarter turns, computed from angles, while the two flights of stairs
 * are written out as half-turn copies of each other. The plate in the centre is the only one.
 */
import type { Builder } from '../rules/builder.ts';
import { DEG } from '../rules/core.ts';

/** A ring with one armour. */
export function build(b: Builder): void {
  b.hull(-640, -640, -64, 640, 640, 420, { floor: 'gfloor', wall: 'gwall', ceil: 'gceil' });
  b.box(-640, -640, -64, 640, 640, 0, 'gfloor');
  // The ring that one runs around, with a room inside and a walk above.
  const doors = [0, 90, 180, 270].map((angle) => [angle * DEG, 14 * DEG] as const);
  b.ring(0, 0, 236, 268, 0, 176, 24, 'marble', { gaps: doors });
  // The walk starts at the wall's inner radius and covers its top. Its single gap at 45 degrees
  // breaks the upper round, while the wall below has four.
  b.ring(0, 0, 236, 400, 176, 192, 24, 'gfloor2', { side: 'gtrim', bottom: 'gceil', gaps: [[45 * DEG, 10 * DEG]] });
  b.cyl(0, 0, 70, 0, 40, 8, 'gtrim', { top: 'marble' });
  b.item('plate', 0, 0, 40);
  for (let at = 0; at < 4; at++) {
    const angle = (at * 90 + 45) * DEG;
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    // 560 * 0.707 * 1.2 is about 475, so the pillars stand near (475, 475) and its turned copies,
    // between walk and corner.
    b.pillar(560 * c * 1.2, 560 * s * 1.2, 0, 420, 36, 'gwall');
    b.light([440 * c, 440 * s, 330], 460, at % 2 ? [1, 0.78, 0.5] : [0.7, 0.82, 1]);
    b.light([470 * Math.cos(at * 90 * DEG), 470 * Math.sin(at * 90 * DEG), 110], 300, [1, 0.74, 0.46]);
    // The yaw is a right angle ahead of the position, so one starts looking along the ring and not
    // at it.
    b.spawn(540 * Math.cos(at * 90 * DEG), 540 * Math.sin(at * 90 * DEG), 0, at * 90 + 90);
  }
  // Two flights up, on opposite sides.
  b.stairs(-640, 400, -400, 520, 0, 192, 'x+', 'gfloor2', { side: 'gwall' });
  // The landing's inner corner is about 394 from the centre and only just reaches into the walk's
  // radius of 400; moved outwards, the two would part.
  b.box(-400, 340, 176, -200, 520, 192, 'gfloor2', { side: 'gtrim', bottom: 'gceil' });
  b.stairs(400, -520, 640, -400, 0, 192, 'x-', 'gfloor2', { side: 'gwall' });
  b.box(200, -520, 176, 400, -340, 192, 'gfloor2', { side: 'gtrim', bottom: 'gceil' });
  // Pad and radius reach 198 from the centre, inside the walk's 236, so the way up is open before
  // the flight crosses the wall.
  b.jumppad(0, -170, 0, 28, 0, -320, 192, { over: 120 });
  b.item('rocketlauncher', 320, 0, 192);
  b.item('rockets', 560, 240, 0);
  b.item('railgun', -320, 0, 192);
  b.item('slugs', -560, -240, 0);
  b.item('lightninggun', 0, 560, 0);
  b.item('lightning', 80, 560, 0);
  b.item('shotgun', 0, -560, 0);
  b.item('shells', 80, -560, 0);
  b.item('health', 560, 0, 0);
  b.item('health', -560, 0, 0);
  b.item('bighealth', 0, 170, 0);
  b.items3('shard', -40, 320, 192, 40, 0);
  b.items3('bandage', -40, -400, 192, 40, 0, 2);
  b.spawn(300, 100, 192, 180);
  b.spawn(-300, -100, 192, 0);
  b.light([0, 0, 300], 420, [1, 0.4, 0.35]);
  b.decal('emblem', [0, 639, 280], 170, [0, -1, 0]);
  b.closet(-628, 546, -540, 628, 0, 'x+', 'gwall', 'medkit');
}
