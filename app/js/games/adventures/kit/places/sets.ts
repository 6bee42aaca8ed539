import type { Buf } from '../paint/buffer.ts';
import { C, type Ramp } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import type { Game } from '../stage/game.ts';
import * as plans from './plans.ts';

/** What a case may change about the bureau. Left out, a thing is as on an ordinary day. */
export interface OfficeLook {
  closetOpen?: boolean;
  /** What is left of the cheese in the closet. */
  cheese?: 'whole' | 'shot' | 'none';
  hanger?: boolean;
  phone?: boolean;
  /** The recorder blinks while no tape is in it. */
  tape?: boolean;
  night?: boolean;
}
export interface StreetLook {
  /** What has been sprayed on the two walls. */
  left?: string;
  right?: string;
  car?: boolean;
  night?: boolean;
}
export interface ShopLook {
  launcher?: boolean;
  cheese?: boolean;
  toiletOpen?: boolean;
  tapes?: boolean;
}
export interface PracticeLook {
  cupboardOpen?: boolean;
}

/** Each thing as a plain box, until somebody paints the place. */
function sketch(buf: Buf, plan: { w: number }, things: Readonly<Record<string, plans.Thing>>, wall: Ramp): void {
  const pen = new Pen(buf);
  pen.part(pen.rect(0, 0, plan.w, 130), wall, { b: 2, sh: 0, hi: 0, ol: 0 });
  pen.part(pen.rect(0, 130, plan.w, 70), C.oak, { b: 1, sh: 0, hi: 0, ol: 0 });
  for (const { rect } of Object.values(things)) pen.part(pen.rect(...rect), wall, { b: 3 });
}

export const paintOffice = (buf: Buf, _look: OfficeLook): void => sketch(buf, plans.officePlan, plans.office, C.sand);
export const paintStreet = (buf: Buf, _look: StreetLook): void => sketch(buf, plans.streetPlan, plans.street, C.brick);
export const paintShop = (buf: Buf, _look: ShopLook): void => sketch(buf, plans.shopPlan, plans.shop, C.mint);
export const paintPractice = (buf: Buf, _look: PracticeLook): void =>
  sketch(buf, plans.practicePlan, plans.practice, C.rose);

/** A regular place for a case's `ROOMS`: its size, floor and picture. The look may follow the story. */
const set =
  <Look, Plan>(plan: Plan, paint: (buf: Buf, look: Look) => void) =>
  (look: (game: Game) => Look) => ({
    ...plan,
    bgKey: (game: Game) => JSON.stringify(look(game)),
    paint: (buf: Buf, game: Game) => paint(buf, look(game)),
  });

export const officeSet = set(plans.officePlan, paintOffice);
export const streetSet = set(plans.streetPlan, paintStreet);
export const shopSet = set(plans.shopPlan, paintShop);
export const practiceSet = set(plans.practicePlan, paintPractice);
