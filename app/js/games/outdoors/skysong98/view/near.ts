// Whoever is listened to or speaks is seen from near.
import { people } from '../rules/data.ts';
import type { Hearing } from '../rules/hearing.ts';
import type { Tale } from '../rules/tale.ts';
import type { Pen } from './brush.ts';
import { picture } from './scenery.ts';
import { paintFoeOf, paintSomebody, type WorldView } from './world-view.ts';

interface Near {
  isTalking: boolean;
  /** He has heard his song, and is quiet. */
  isThankful: boolean;
}

/**
 * The view is painted whole, then dimmed by a dark sheet, and only then comes the foe, so he alone
 * stays bright.
 */
export function drawListening(pen: Pen, view: WorldView, hearing: Hearing, { isTalking, isThankful }: Near): void {
  view.drawBack(pen);
  view.drawFront(pen);
  // Silence does not get louder, but darker.
  const dark = hearing.foe.twist === 'silence' ? 0.42 + hearing.loud * 0.09 : 0.42;
  // Under the twist 'silence' a loudness of 5 gives 0.42 + 0.45 = 0.87; other twists stay at 0.42.
  pen.fillStyle = `rgba(44,26,48,${dark})`;
  pen.fillRect(0, 0, picture.width, picture.height);
  const isBig = ['fish', 'sky', 'hum', 'silence'].includes(hearing.foe.shape);
  pen.save();
  pen.translate(172, isThankful ? 420 : 396);
  pen.scale(isBig ? 0.74 : 1, isBig ? 0.74 : 1);
  const mouth = isTalking ? Math.abs(Math.sin(view.time * 8)) * 0.6 : 0;
  // With the twist 'lights' he moves by the clock of the hearing, otherwise by that of the view.
  // Loudness is capped: 3 gives 0.6, and 7 gives 1.
  paintFoeOf(pen, hearing.id, {
    time: hearing.foe.twist === 'lights' ? hearing.time : view.time,
    mouth,
    loud: isThankful ? 0 : Math.min(1, hearing.loud / 5),
    isCalm: isThankful,
  });
  pen.restore();
}

export function drawFace(pen: Pen, view: WorldView, { speaker, mood }: Tale, isTalking: boolean): void {
  // A speaker who is not in the table counts as no goose.
  const isGoose = people[speaker]?.kind === 'goose';
  pen.save();
  // The origin is at the feet, and the scale of 2.5 grows upwards from there.
  pen.translate(142, isGoose ? 610 : 768);
  pen.scale(2.5, 2.5);
  const mouth = isTalking ? Math.abs(Math.sin(view.time * 11)) * 0.7 : 0;
  paintSomebody(pen, speaker, { pose: 'rest', mood: mood as 'calm', time: view.time, mouth });
  pen.restore();
}
