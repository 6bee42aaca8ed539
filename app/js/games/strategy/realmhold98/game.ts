/*
 * Gathers the rules, tables, battle, map, town and drawing modules into one object and hangs it on
 * `window`, so that scripts of the page and the console reach them by name. Several modules are
 * merged by spreading: where two export the same name, the later one wins, so the order inside
 * `Battle`, `Adv` and `Town` matters. A spread copies the values at load time, while modules put
 * in whole, such as `Hero` or `Path`, stay live namespaces. The door module of the land is
 * imported for its effect alone.
 */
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
import * as Adventure from './rules/adv.ts';
import * as AI from './rules/ai/turn.ts';
import * as Armies from './rules/armies.ts';
import * as Campaign from './rules/campaign.ts';
import * as Contracts from './rules/contracts.ts';
import * as Fights from './rules/fights.ts';
import * as Goals from './rules/goals.ts';
import * as Ways from './rules/ground.ts';
import * as Hero from './rules/heroes.ts';
import * as Holdings from './rules/holdings.ts';
import * as MapData from './rules/map-data.ts';
import * as MapFile from './rules/map-file.ts';
import { newGame } from './rules/new-game.ts';
import * as Path from './rules/path.ts';
import * as Realm from './rules/realm.ts';
import * as Save from './rules/save.ts';
import * as Script from './rules/script.ts';
import * as Sight from './rules/sight.ts';
import * as Town from './rules/towns.ts';
import * as Visits from './rules/visits.ts';
import './land/door.ts';
import * as Ground from './land/ground.ts';
import * as Sprites from './land/sprites.ts';
import { Editor } from './maps/editor/editor.ts';
import * as Maps from './maps/list.ts';
import * as Painting from './maps/painting.ts';
import * as Rmg from './maps/rmg/make.ts';
import { Sound } from './sound/sound.ts';
import { ART_RANKS, ART_SETS, ART_SLOTS, ARTIFACTS } from './tables/artifacts.ts';
import * as constants from './tables/constants.ts';
import { CLASSES, FACTIONS } from './tables/factions.ts';
import { HEROES } from './tables/heroes.ts';
import { OBJ } from './tables/objects.ts';
import { SPELLS } from './tables/spells.ts';
import { TRIALS } from './tables/trials.ts';
import { UNITS } from './tables/units.ts';
import { KINDS } from './towns/painters.ts';
import * as TownScene from './towns/scene.ts';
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
  TRIALS,
  Battle: { ...stacks, ...field, ...harm, ...spells, ...siege, ...powers, ...battle },
  BattleAI,
  Adv: { ...Realm, ...Armies, ...Ways, ...Sight, ...Fights, ...Visits, ...Goals, ...Adventure, newGame },
  Hero,
  Town: { ...Holdings, ...Town },
  Contracts,
  Moons: Realm.Moons,
  Goals,
  AI,
  Script,
  Campaign,
  MapData,
  MapFile,
  MapArt: { ...Ground, ...Sprites },
  Maps: { ...Maps, ...Painting },
  Rmg,
  Editor,
  TownArt: { ...TownScene, KINDS },
  Path,
  Save,
  Art,
  Font,
  Sound,
  UI: Shell,
};

/**
 * The imports make this a module, so the property of `window` has to be declared in the global
 * scope from inside it.
 */
declare global {
  interface Window {
    /**
     * Optional, because the property is absent until this module has run.
     */
    Realmhold98?: typeof Realmhold98;
  }
}
// Runs after every import above has been evaluated, so whoever finds the object finds it complete.
window.Realmhold98 = Realmhold98;

/**
 * The class goes out under its own name again; it is called `Shell` here because `UI` is a key of
 * the object above.
 */
export const UI = Shell;
