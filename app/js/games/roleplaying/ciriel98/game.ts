/*
 * Gathers the rules, tables, views and screens in one object and hangs it on the window, so that
 * code outside the modules can reach them by name. Some stand there directly, while others are
 * grouped under names such as `Script`, `Party` or `Respite`. No fight, field or story is begun
 * here: the page gets classes and functions and calls them itself.
 */
import { clamp } from '#lib/numbers.ts';
import { Battle } from './rules/battle.ts';
import { apply, parseCond, test } from './rules/conditions.ts';
import { DUELS, drakhunPlan } from './rules/duels.ts';
import { Field } from './rules/field.ts';
import { Flight } from './rules/flight.ts';
import { ensure, forget, gain, member, rest } from './rules/party.ts';
import { buy, chapterIndex, labels, people, place, reached, trainings } from './rules/respite.ts';
import { Save } from './rules/save.ts';
import { build, thinker } from './rules/script.ts';
import { H, LH, LW, newState, STEP, W } from './rules/state.ts';
import { Story, vessilResult } from './rules/story.ts';
import { getVar, setVar } from './rules/variables.ts';
import { CHAPTER_TEXTS } from './story/index.ts';
import { CAST } from './tables/cast.ts';
import { CHAPTERS } from './tables/chapters.ts';
import { FLIGHT } from './tables/flights.ts';
import { MAPS } from './tables/maps.ts';
import { live, UI } from './ui.ts';
import { Art } from './view/art/art.ts';
import { Audio } from './view/audio.ts';
import { BattleView } from './view/battle/battle-view.ts';
import { FieldView } from './view/field-view.ts';
import { FlightView } from './view/flight/flight-view.ts';
import { Font } from './view/font.ts';
import { Input } from './view/input.ts';
import { UIKit } from './view/kit.ts';
import { Pix } from './view/pix/pix.ts';
import { ChapterCard } from './view/screens/chapter-card.ts';
import { Menu } from './view/screens/menu.ts';
import { PalaceScreen } from './view/screens/palace.ts';
import { RespiteScreen } from './view/screens/respite.ts';
import { VN } from './view/vn.ts';

/** What the game offers to the page. */
export const Ciriel98 = {
  W,
  H,
  LW,
  LH,
  STEP,
  live,
  newState,
  clamp,
  reached,
  chapterIndex,
  Scripts: CHAPTER_TEXTS,
  Script: { build: () => build(CHAPTER_TEXTS), parseCond, test, thinker, apply, vessilResult, getVar, setVar },
  Story,
  VN,
  Save,
  Party: { member, ensure, rest, gain, forget },
  Battle,
  BattleView,
  DUELS,
  drakhunPlan,
  Field,
  FieldView,
  Flight,
  FlightView,
  Respite: { people, trainings, labels, place },
  Shop: { buy },
  Menu,
  ChapterCard,
  PalaceScreen,
  RespiteScreen,
  Art,
  Pix,
  Font,
  UIKit,
  Input,
  Audio,
  CAST,
  CHAPTERS,
  MAPS,
  FLIGHT,
  UI,
};

// Runs once, when the module is loaded; until then the name is not on the window. The page shares
// the same tables and classes as the modules and gets no copies, so a change made there is seen by
// the rules, too.
Object.assign(window, { Ciriel98 });

/**
 * For those who import the module instead of going through the window; it is the same value as
 * `Ciriel98.UI`.
 */
export { UI };
