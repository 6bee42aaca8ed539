import { arms } from './arms.ts';
import type { ShapeRow, View } from './shapes.ts';
import { things } from './things.ts';

/** The small model of every thing, by its id. */
export const RIGS: Readonly<Record<string, () => ShapeRow[]>> = { ...arms, ...things };

/** From the left and above. */
export const ISO: View = { az: -0.5, el: 0.42 };
const side: View = { az: 0.1, el: 0.12 };
const front: View = { az: -0.16, el: 0.12 };
const upon: View = { az: -0.42, el: 0.72 };

const byView: readonly (readonly [View, readonly string[]])[] = [
  [side, Object.keys(arms)],
  [
    front,
    [
      'pea_coat',
      'oilskin',
      'bliter',
      'bandit_coat',
      'merc_suit',
      'diver',
      'lab_suit',
      'armor_suit',
      'otklik',
      'ladle',
      'heron_plume',
      'vobla',
      'noah_letter',
      'photo_plate',
      'anchor_tag',
      'lens',
      'spectacles',
      'wader_knee',
      'chimera_claw',
      'north',
      'noon',
      'tape',
      'frog_tape',
      'pump_key',
      'key_bunker',
      'key_icehouse',
      'key_tanks',
      'dog_tail',
      'rat_tail',
      'sucker_feeler',
      'flesh_eye',
      'lullaby',
      'deepwater',
      'spark_jar',
      'bell_tongue',
      'looter_pda',
      'f1',
    ],
  ],
  [upon, ['medkit', 'medkit_army', 'medkit_lab', 'rope', 'wire', 'queen_bee', 'bread']],
];
export const ITEM_VIEW: Readonly<Record<string, View>> = Object.fromEntries(
  byView.flatMap(([view, ids]) => ids.map((id) => [id, view])),
);
