/*
 * Turns a player character or a creature into a Figure: a picture key, a zoom and a pose function
 * that builds the solids for one moment of an action. People get a HumanLook from the table by id,
 * which human draws; the dummy and the scorpions have drawing functions of their own. Making a
 * figure draws nothing, since the work waits until pose is called.
 */
import type { Vector } from '#lib/vector.ts';
import type { WastrelCharacter } from '../../rules/character.ts';
import type { Creature } from '../../rules/temple.ts';
import type { Solid } from '../solids.ts';
import { dummy } from './dummy.ts';
import { type Action, type HumanLook, human } from './human.ts';
import { scorpion } from './scorpion.ts';

/** How somebody looks; figures with the same key share their pictures. */
export interface Figure {
  /**
   * Must tell apart whatever changes the drawing. The player's key joins id, weapon and clothes,
   * the three things playerLook reads; without one of them, two different outfits would share
   * pictures.
   */
  key: string;
  zoom: number;
  pose(action: Action, share: number): Solid[];
}

const yellow: Vector = [206, 158, 50];
const skin: Vector = [212, 158, 120];

const looks: Record<string, HumanLook> = {
  motya: {
    coat: [150, 60, 46],
    coatLength: 0.1,
    trousers: [66, 72, 88],
    skin,
    hair: [60, 40, 28],
    hat: 'knitted',
    hatColour: [160, 52, 40],
    beard: [84, 54, 34],
    striped: true,
    bulk: 1.16,
    weapon: 'fists',
  },
  tonya: {
    coat: yellow,
    coatLength: 0.35,
    trousers: [72, 62, 70],
    skin: [222, 172, 136],
    hair: [132, 60, 30],
    scarf: [52, 126, 124],
    braid: true,
    bulk: 0.92,
    weapon: 'fists',
  },
  zhora: {
    coat: [52, 66, 96],
    coatLength: 0.75,
    trousers: [58, 56, 60],
    skin,
    hair: [40, 32, 30],
    hat: 'cap',
    hatColour: [226, 224, 214],
    scarf: [190, 60, 44],
    bulk: 1,
    weapon: 'fists',
  },
  vossley: {
    coat: [176, 150, 84],
    coatLength: 0.9,
    trousers: [74, 66, 58],
    skin: [196, 148, 116],
    hair: [190, 190, 184],
    hat: 'hood',
    beard: [204, 204, 196],
    bulk: 1.05,
    weapon: 'spear',
  },
};

const scorpions = {
  young: { shell: [150, 104, 58], legs: [186, 146, 90], sting: [150, 50, 40] },
  grown: { shell: [92, 56, 34], legs: [146, 100, 54], sting: [128, 30, 30] },
  matron: { shell: [58, 40, 50], legs: [112, 80, 78], sting: [190, 40, 34] },
} as const;

const humanFigure = (key: string, look: HumanLook): Figure => ({
  key,
  zoom: 1,
  pose: (action, share) => human(look, action, share),
});

export const lookOf = (id: string): HumanLook => looks[id] ?? looks.tonya!;

export const playerLook = ({ id, weapon, clothes }: WastrelCharacter): HumanLook => ({
  ...lookOf(id),
  weapon,
  vest: clothes === 'vest',
});

export function playerFigure(char: WastrelCharacter): Figure {
  return humanFigure(`${char.id} ${char.weapon} ${char.clothes}`, playerLook(char));
}

export function creatureFigure({ id, type, maxHp }: Creature): Figure {
  if (type === 'dummy') return { key: 'dummy', zoom: 1, pose: dummy };
  // An id without a look is drawn as vossley here, not as tonya, but keeps its own id as key.
  if (type !== 'scorpion') return humanFigure(id, looks[id] ?? looks.vossley!);
  // The matron is told by id before health counts; otherwise a maxHp of 13 gives young and 14
  // gives grown. The kind is also the key, so scorpions of one kind share pictures.
  const kind = id === 'matron' ? 'matron' : maxHp < 14 ? 'young' : 'grown';
  const zoom = { young: 0.8, grown: 1.02, matron: 1.65 }[kind];
  return { key: kind, zoom, pose: (action, share) => scorpion(scorpions[kind], action, share) };
}
