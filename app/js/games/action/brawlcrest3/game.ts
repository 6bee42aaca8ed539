/*
 * Gathers the rules, fighters, minds, sound and view into one object and hangs it on the page's
 * window. The core exports are spread in first, so a name listed after them wins if both have it.
 * Importing the module is enough to set the global, since the assignment runs at load.
 */
import { Animator } from './anim/animator.ts';
import { evalTrack, mirrorPose, mod } from './anim/pose.ts';
import { solve, toWorld } from './anim/skeleton.ts';
import { cmdText, inputText } from './front/commands.ts';
import { FightScreen } from './front/fight.ts';
import { SCREENS } from './front/screens.ts';
import { UI } from './front/ui.ts';
import { Brain } from './minds/brain.ts';
import { ROSTER } from './roster/roster.ts';
import * as core from './rules/core.ts';
import { Fighter } from './rules/fighter.ts';
import { Ladder } from './rules/ladder.ts';
import { Match } from './rules/match.ts';
import { compileMoves } from './rules/moves.ts';
import { loadSave, onArcadeClear, onForceClear } from './rules/save.ts';
import { Team } from './rules/team.ts';
import { THROWS } from './rules/throws.ts';
import { Audio, buildTrack } from './sound/audio.ts';
import { GL } from './view/gl.ts';
import { Scene } from './view/scene.ts';
import { STAGE } from './view/stage-table.ts';

/** Everything of the game under one name. */
export const Bcr3 = {
  ...core,
  Animator,
  Audio,
  Brain,
  Fighter,
  FightScreen,
  GL,
  Ladder,
  Match,
  ROSTER,
  SCREENS,
  STAGE,
  Scene,
  THROWS,
  Team,
  UI,
  buildTrack,
  cmdText,
  compileMoves,
  evalTrack,
  inputText,
  loadSave,
  mirrorPose,
  mod,
  onArcadeClear,
  onForceClear,
  solve,
  toWorld,
};

declare global {
  interface Window {
    /**
     * Optional because a page has no such property until this module has run.
     */
    Bcr3?: typeof Bcr3;
  }
}
window.Bcr3 = Bcr3;
