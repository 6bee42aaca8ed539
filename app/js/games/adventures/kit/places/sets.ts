/*
 * Turns plans and painters into room descriptions for a case. `placeSet` first takes a plan and
 * its painters, then a function that reads a look from the game. The object it returns calls that
 * function anew for its keys, pictures, visibility tests and moving parts, so it holds no story
 * state of its own.
 */
import type { Buf } from '../paint/buffer.ts';
import type { Layer } from '../records.ts';
import type { Game } from '../stage/game.ts';
import { drawOffice, type OfficeLook, officeDesk, paintOffice } from './office.ts';
import * as plans from './plans.ts';
import { drawPractice, type PracticeLook, paintPractice, practiceCouch, practiceDesk } from './practice.ts';
import { drawShop, paintShop, type ShopLook, shopCounter } from './shop.ts';
import { drawStreet, paintCar, paintStreet, type StreetLook } from './street.ts';

export { paintOffice, paintPractice, paintShop, paintStreet };

export interface Painters<Look> {
  paint(buf: Buf, look: Look): void;
  /** Furniture that people can stand behind, with the depth at which it stands. */
  stands?: readonly (Pick<Layer, 'id' | 'x' | 'y' | 'depth'> & {
    paint(look: Look): Buf;
    when?(look: Look): boolean;
  })[];
  /** What moves at the back. */
  move?(frame: Buf, time: number, camX: number, look: Look): void;
}

/** A place for a case's `ROOMS`: its size, floor, furniture and picture. The look may follow the story. */
export const placeSet =
  <Look, Plan>(plan: Plan, { paint, stands = [], move }: Painters<Look>) =>
  (look: (game: Game) => Look) => {
    // Equal looks give equal strings, but an absent field and a written-out default do not: {} and
    // {"cupboardOpen":false} differ although they paint the same room.
    const keyOf = (game: Game) => JSON.stringify(look(game));
    return {
      ...plan,
      bgKey: keyOf,
      paint: (buf: Buf, game: Game) => paint(buf, look(game)),
      layers: stands.map(
        ({ paint: paintIt, when, ...where }): Layer => ({
          ...where,
          key: keyOf,
          // Furniture without a `when` is shown; `??` still lets a painter's own false through.
          when: (game) => when?.(look(game)) ?? true,
          paint: (game) => paintIt(look(game)),
        }),
      ),
      drawBack: (frame: Buf, game: Game, camX: number) => move?.(frame, game.time, camX, look(game)),
    };
  };

export const officeSet = placeSet<OfficeLook, typeof plans.officePlan>(plans.officePlan, {
  paint: paintOffice,
  stands: [{ id: 'desk', x: 228, y: 84, depth: 148, paint: officeDesk }],
  move: drawOffice,
});
/**
 * Only an explicit false takes the car away; a look without the field keeps it.
 */
export const streetSet = placeSet<StreetLook, typeof plans.streetPlan>(plans.streetPlan, {
  paint: paintStreet,
  stands: [{ id: 'car', x: 448, y: 148, depth: 184, paint: paintCar, when: ({ car }) => car !== false }],
  move: drawStreet,
});
export const shopSet = placeSet<ShopLook, typeof plans.shopPlan>(plans.shopPlan, {
  paint: paintShop,
  stands: [{ id: 'counter', x: 200, y: 96, depth: 166, paint: shopCounter }],
  move: drawShop,
});
/**
 * The desk's depth of 133 lies just above the floor's first row, 134, so people on the floor stand
 * before it; the couch at 154 can have them behind it or before it.
 */
export const practiceSet = placeSet<PracticeLook, typeof plans.practicePlan>(plans.practicePlan, {
  paint: paintPractice,
  stands: [
    { id: 'desk', x: 170, y: 86, depth: 133, paint: practiceDesk },
    { id: 'couch', x: 56, y: 104, depth: 154, paint: practiceCouch },
  ],
  move: drawPractice,
});
