// Pictures that tell something by themselves: the title, and the scenes between the ways.
import type { Shot } from '../rules/data.ts';
import type { Pen } from './brush.ts';
import { picture } from './scenery.ts';
import type { Actor, WorldView } from './world-view.ts';

interface Telling {
  seconds: number;
  isSaid: boolean;
  /** Stands over the picture. */
  headline?: string | undefined;
}

/** Two who walk on and on. */
export function drawTitle(pen: Pen, view: WorldView, seconds: number): void {
  // Runs from 480 up to 1980 and then jumps back, about every 68 units of time.
  const x = 480 + ((view.time * 22) % 1500);
  view.look('doroga', x + 200, seconds);
  drawActors(pen, view, [
    { who: 'gus', x: x - 120, y: 0.7, pose: 'walk', mood: 'calm' },
    { who: 'usta', x, y: 0.5, pose: 'walk', mood: 'joy' },
  ]);
}

/** A picture of a scene; `isSaid` moves the mouths of those who sing. */
export function drawShot(pen: Pen, view: WorldView, shot: Shot, { seconds, isSaid, headline }: Telling): void {
  view.look(shot.map, shot.x, seconds * 0.3);
  // The divisor of at least 1 keeps an empty scene at 0 instead of NaN.
  const middle = shot.actors.reduce((sum, { x }) => sum + x, 0) / Math.max(1, shot.actors.length);
  // Three values of y take turns, 0.3, 0.46 and 0.62. Those who don't walk are turned by their
  // side of the average: at 100, 200 and 600 it is 300, so only the last is mirrored. The place in
  // the list also shifts the mouth's rhythm, so singers don't open in step.
  const acting = shot.actors.map(
    (actor, at): Actor => ({
      ...actor,
      y: 0.3 + (at % 3) * 0.16,
      flip: actor.pose === 'walk' || actor.x <= middle ? 1 : -1,
      ...(actor.pose === 'sing' && isSaid && { mouth: Math.abs(Math.sin(view.time * 6 + at)) * 0.8 }),
    }),
  );
  drawActors(pen, view, acting);
  if (shot.crack) {
    pen.strokeStyle = '#fffaf0';
    pen.lineWidth = 5;
    pen.beginPath();
    for (const [x, y] of [
      [430, 0],
      [470, 90],
      [440, 170],
      [510, 260],
      [480, 340],
    ] as const)
      pen.lineTo(x, y);
    pen.stroke();
  }
  // A film is darker above.
  pen.fillStyle = '#2c1a30';
  pen.fillRect(0, 0, picture.width, 34);
  if (!headline) return;
  const isNext = headline.startsWith('В след');
  pen.font = `bold ${isNext ? 34 : 46}px "Trebuchet MS", "Liberation Sans", sans-serif`;
  pen.textAlign = 'center';
  pen.lineJoin = 'round';
  pen.lineWidth = 10;
  pen.strokeStyle = '#2c1a30';
  // The dark outline goes first; the fill then covers its inner half and leaves 5 units showing
  // around the letters.
  pen.strokeText(headline, 480, 104);
  pen.fillStyle = '#ffd878';
  pen.fillText(headline, 480, 104);
}

/**
 * Order is depth here: later actors cover earlier ones, and the front layer covers them all.
 */
function drawActors(pen: Pen, view: WorldView, actors: readonly Actor[]): void {
  view.drawBack(pen);
  for (const actor of actors) view.actor(pen, actor).draw();
  view.drawFront(pen);
}
