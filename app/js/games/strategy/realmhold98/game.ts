import * as BattleAI from './battle/ai.ts';
import * as battle from './battle/battle.ts';
import * as field from './battle/field.ts';
import * as harm from './battle/harm.ts';
import { BT, Hex } from './battle/hex.ts';
import * as powers from './battle/powers.ts';
import * as siege from './battle/siege.ts';
import * as spells from './battle/spells.ts';
import * as stacks from './battle/stacks.ts';
import { live, UI as Shell } from './front/ui.ts';
import * as MapData from './rules/map-data.ts';
import * as MapFile from './rules/map-file.ts';
import * as Path from './rules/path.ts';
import * as Save from './rules/save.ts';
import { ART_RANKS, ART_SETS, ART_SLOTS, ARTIFACTS } from './tables/artifacts.ts';
import * as constants from './tables/constants.ts';
import { CLASSES, FACTIONS } from './tables/factions.ts';
import { HEROES } from './tables/heroes.ts';
import { OBJ } from './tables/objects.ts';
import { SPELLS } from './tables/spells.ts';
import { UNITS } from './tables/units.ts';
import * as Art from './view/art.ts';
import * as Font from './view/font.ts';

/** Everything of the game under one name, for whoever looks in from the page. */
export const Realmhold98 = {
  ...constants,
  live,
  BT,
  Hex,
  UNITS,
  SPELLS,
  ARTIFACTS,
  ART_SLOTS,
  ART_RANKS,
  ART_SETS,
  FACTIONS,
  CLASSES,
  HEROES,
  OBJ,
  Battle: { ...stacks, ...field, ...harm, ...spells, ...siege, ...powers, ...battle },
  BattleAI,
  MapData,
  MapFile,
  Path,
  Save,
  Art,
  Font,
  UI: Shell,
};

declare global {
  interface Window {
    Realmhold98?: typeof Realmhold98;
  }
}
window.Realmhold98 = Realmhold98;

export const UI = Shell;
