/*
 * Paints places, riders and boats from model parts into small sprites and keeps each sprite under
 * a string key. A request goes through lookUp, which returns a kept sprite, paints an urgent one
 * at once, or queues the job and returns a shared blank. The queue moves on only when
 * paintPictures is called, so a caller has to call it repeatedly and ask again for the sprite.
 * Rider figures have a cache of their own, since one figure serves all frames of its rider.
 */
import { paintModel } from '#kits/games/canvas-models.ts';
import { createSurface } from '#lib/canvas.ts';
import { channelsOf } from '#lib/colour.ts';
import { Work } from '#lib/slices.ts';
import type { FactionId, Hero, MapObject } from '../rules/types.ts';
import { CLASSES, FACTIONS } from '../tables/factions.ts';
import { OBJ } from '../tables/objects.ts';
import {
  type Figure,
  hats,
  hold,
  horse,
  moved,
  type Parts,
  type Person,
  person,
  rides,
  cone as spike,
  walker,
} from '../view/figures/kit.ts';
import { poseOf } from '../view/figures/poses.ts';
import { type Sprite, trimmed } from '../view/figures.ts';
import { boats, models, towns } from './models.ts';

// Places and riders, painted once each, a few in every frame.

/** Everything is seen from the same corner. */
const turn = (Math.PI * 3) / 4 + 0.36;
/**
 * Used with turn for places and boats; paintRider sets its own face and slant.
 */
const slant = 0.62;

/** A shadow that fades towards its rim. */
function shade(pen: CanvasRenderingContext2D, x: number, y: number, rx: number, ry: number): void {
  // The fill is a circle of radius rx, and the scale flattens it to height ry: with rx 18 and ry
  // 10 the y axis shrinks to 10/18. The save and restore keep that scale from reaching the model
  // painted next.
  pen.save();
  pen.translate(x, y);
  pen.scale(1, ry / rx);
  const fill = pen.createRadialGradient(0, 0, rx * 0.35, 0, 0, rx);
  fill.addColorStop(0, 'rgba(10,14,8,0.42)');
  fill.addColorStop(1, 'rgba(10,14,8,0)');
  pen.fillStyle = fill;
  pen.fillRect(-rx, -rx, rx * 2, rx * 2);
  pen.restore();
}

/**
 * The canvas grows with the footprint and leaves a margin for what juts out. A 1 by 1 place gets
 * 132 by 202 pixels, its anchor at (66, 142) and a shadow of radii 18 and 10. The shadow goes
 * first, so the model covers it.
 */
function paintParts(parts: Parts, size: readonly [number, number]): Sprite {
  const [wide, high] = [size[0] * 32 + 100, size[1] * 32 + 170];
  const { canvas, context } = createSurface(wide, high, { willReadFrequently: true });
  const [x, y] = [Math.round(wide / 2), high - 60];
  shade(context, x + 5, y + 2, size[0] * 14 + 4, size[1] * 7 + 3);
  paintModel(context, { parts }, { x, y, face: turn, slant });
  return trimmed(canvas, x, y);
}

// ── Riders ──

const hatOf: Readonly<Record<string, (who: Person, colour: string) => Parts>> = {
  // The colour that reaches a hat is the faction's own, because riderOf passes own; the player's
  // colour shows on flag and cloth. Only captain and marshal make use of it. A class without an
  // entry here would throw in riderOf.
  captain: (who, colour) => hats.beret(who, colour, '#ffffff'),
  stargazer: (who) => hats.pointed(who, '#4c5a98', '#f0d070'),
  voivode: (who) => hats.pointed(who, '#98a4b0', '#c83838'),
  seer: (who) => hats.hood(who, '#5c6488'),
  warden: (who) => hats.cap(who, '#4c7a38', '#2c4a20'),
  herbalist: (who) => hats.wreath(who, '#58a040', '#f0a0c0'),
  foreman: (who) => hats.kettle(who, '#484a54'),
  smelter: (who) => hats.pot(who, '#6a6e78', '#f08030'),
  pilot: (who) => hats.wide(who, '#28405c', '#f0d070'),
  chanter: (who) => hats.crown(who, '#f0a890', '#f4ecec'),
  marshal: (who, colour) => hats.plume(who, colour, '#ffffff'),
  chancellor: (who) => hats.wig(who, '#f0ecf4'),
};
const coats: Readonly<Record<FactionId, readonly [string, string]>> = {
  league: ['#a06a3c', '#4a2c18'],
  barrows: ['#b8bcc4', '#6c7080'],
  thicket: ['#8a6a44', '#5c4428'],
  forge: ['#4c4a52', '#1c1a20'],
  tide: ['#7cb0b4', '#d8f0ec'],
  throne: ['#f0ecf0', '#c8b0e0'],
};
/**
 * Keyed by class and player colour. The faction is not in the key, so a pair keeps the coat and
 * colours of the faction it was first built with.
 */
const riders = new Map<string, Figure>();
function riderOf(cls: string, faction: FactionId, colour: string): Figure {
  const key = `${cls} ${colour}`;
  let figure = riders.get(key);
  if (!figure) {
    const [coat, mane] = coats[faction];
    const own = FACTIONS[faction].color;
    // Those who read walk: a horse does not like being read to.
    if (CLASSES[cls]?.mage) {
      // A mage is built as a walker and returns early, so he gets neither horse nor cloth, and
      // paintRider scales him as a person.
      const reader = person({ coat: own, robe: own, sleeves: own, hair: '#6a4028', head: 1.12 });
      const more = [...hatOf[cls]!(reader, own), ...hold.staff(reader.hand), ...hold.flag([-14, -12, 30], colour, 92)];
      figure = walker(reader, more);
      riders.set(key, figure);
      return figure;
    }
    const who = person({ coat: own, sleeves: own, legs: '#3c3440', hair: '#6a4028', h: 0.95, head: 1.12 });
    const animal = horse(coat, mane);
    // Two spikes on each side of the head, mirrored by side: y is -9 and 9 for the inner pair, -16
    // and 16 for the outer. They are moved to the place of this horse's head and join its parts
    // before rides puts the man on it.
    if (faction === 'thicket')
      for (const side of [-1, 1])
        animal.parts.push(
          ...moved(
            [
              spike([0, side * 9, 6], 2.4, 20, '#d8c8a0', 'head', 5),
              spike([4, side * 16, 14], 2, 14, '#d8c8a0', 'head', 5),
            ],
            [animal.head[0] - 4, 0, animal.head[2]],
          ),
        );
    const cloth: Parts = [['box', [-4, 0, 50], [34, 33, 12], colour, 'body', 0, 0]];
    animal.parts.push(...cloth);
    figure = rides(animal, who, [...hatOf[cls]!(who, own), ...hold.flag([-12, 14, 42], colour, 74)]);
    riders.set(key, figure);
  }
  return figure;
}

function paintRider(cls: string, faction: FactionId, colour: string, frame: number): Sprite {
  const figure = riderOf(cls, faction, colour);
  const { canvas, context } = createSurface(100, 110, { willReadFrequently: true });
  const [x, y] = [50, 90];
  shade(context, x + 2, y, 24, 8);
  // Frame 0 is the standing pose; frames 1 to 4 become walk poses 0 to 3.
  const pose = frame > 0 ? poseOf(figure, 'walk', frame - 1) : poseOf(figure, 'stand', 0);
  paintModel(
    context,
    { parts: figure.parts },
    { x, y, face: Math.PI / 4 + 0.5, slant: 0.4, scale: figure.walks === 'person' ? 0.44 : 0.36, pose },
  );
  return trimmed(canvas, x, y);
}

/**
 * With a crew, each 'poly' part is swapped for one of the same shape in a pale colour, while the
 * other parts stay as they are. The new array leaves the shared model in boats unchanged.
 */
function paintSail(colour: string, hasCrew: boolean): Sprite {
  const hull = hasCrew
    ? boats.full.map((part) => (part[0] === 'poly' ? (['poly', part[1], '#f4ecd8', 'body', 4] as const) : part))
    : boats.empty;
  const sprite = paintParts(hull as Parts, [1, 1]);
  if (!hasCrew) return sprite;
  const pen = sprite.picture.getContext('2d')!;
  pen.fillStyle = tinted(colour);
  // The pennant is drawn into the finished picture, at its top edge and beside the anchor, so it
  // has to wait until paintParts has returned the sprite and its x.
  pen.fillRect(sprite.x - 1, 0, 9, 4);
  return sprite;
}
const tinted = (colour: string) => `rgb(${channelsOf(colour).join(',')})`;

const known = new Map<string, Sprite>();
const work = new Work();
/**
 * One shared blank stands for everything not yet painted. riderSprite compares against this very
 * object, so lookUp must return it and not a copy.
 */
const empty: Sprite = { picture: createEmpty(), x: 0, y: 0 };
function createEmpty(): HTMLCanvasElement {
  return createSurface(1, 1).canvas;
}

/**
 * An urgent call never returns the blank, but it pays for the painting within the current frame.
 */
function lookUp(key: string, make: () => Sprite, isUrgent = false): Sprite {
  const found = known.get(key);
  if (found) return found;
  if (isUrgent) {
    const made = make();
    known.set(key, made);
    return made;
  }
  // An urgent call may have painted the same key while the job waited, so the job looks again
  // before painting. A sprite already handed out is thus not replaced.
  work.add(key, () => void (known.has(key) || known.set(key, make())));
  return empty;
}

/** The picture of a place; heroes and monsters have others. */
export function placeSprite({ t, faction }: Pick<MapObject, 't' | 'faction'>, isUrgent = false): Sprite | null {
  // Null means that the type has no model and will never have a sprite, whereas the blank means
  // not yet. A town without a faction is painted as league, and its key says the same, so both
  // share one sprite.
  const parts = t === 'town' ? towns[faction ?? 'league'] : models[t];
  if (!parts) return null;
  const key = t === 'town' ? `town ${faction ?? 'league'}` : t;
  return lookUp(key, () => paintParts(parts, OBJ[t]!.foot), isUrgent);
}

/** Frame 0 stands, 1 to 4 ride. They look to the right. */
export function riderSprite(hero: Pick<Hero, 'cls' | 'faction' | 'boat'>, colour: string, frame: number): Sprite {
  // Aboard, class and frame no longer matter: there is one sail sprite for each player colour.
  if (hero.boat !== null) return lookUp(`sail ${colour}`, () => paintSail(colour, true), true);
  const key = `rider ${hero.cls} ${colour}`;
  // The standing picture is painted at once, so there is something to show from the first call. A
  // riding frame is queued, and the standing one takes its place until it is ready.
  const first = lookUp(`${key} 0`, () => paintRider(hero.cls, hero.faction, colour, 0), true);
  if (frame === 0) return first;
  const sprite = lookUp(`${key} ${frame}`, () => paintRider(hero.cls, hero.faction, colour, frame));
  return sprite === empty ? first : sprite;
}

/** Paints on for some milliseconds. */
export const paintPictures = (ms: number): void => void work.run({ ms });
/** All that stands on a map, so that nothing pops up later. */
export function preparePlaces(objects: readonly Pick<MapObject, 't' | 'faction'>[]): void {
  // These calls are not urgent, so they only fill the queue; paintPictures does the painting.
  // Repeats of one type share a key.
  for (const object of objects) placeSprite(object);
}
