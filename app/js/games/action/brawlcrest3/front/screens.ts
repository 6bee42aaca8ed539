/*
 * Maps the names of the screens to functions that build them, so a screen can be opened by name
 * without importing its class. Each call makes a new screen from the shared UI and whatever
 * arguments that screen takes.
 */
import { type FightArgs, FightScreen } from './fight.ts';
import type { Screen } from './screen.ts';
import { Ball } from './screens/ball.ts';
import { Continue, Message, StageSelect, Versus } from './screens/between.ts';
import { ForceScreen } from './screens/force.ts';
import { Ending, RecordsScreen, TheatreScreen } from './screens/halls.ts';
import { Boot, Help, Menu, Title } from './screens/opening.ts';
import { KeysScreen, OptionsScreen } from './screens/options.ts';
import { Select } from './screens/select.ts';
import { TeamPick, TeamSize } from './screens/teams.ts';
import type { UI } from './ui.ts';

/** Each screen by its name, made with what it is told. */
export const SCREENS: Readonly<Record<string, (ui: UI, args: never) => Screen>> = {
  // The opening screens need nothing but the UI and ignore args.
  boot: (ui) => new Boot(ui),
  title: (ui) => new Title(ui),
  menu: (ui, args) => new Menu(ui, args),
  help: (ui, args) => new Help(ui, args),
  select: (ui, args) => new Select(ui, args),
  vs: (ui, args) => new Versus(ui, args),
  stage: (ui, args) => new StageSelect(ui, args),
  fight: (ui, args: FightArgs) => new FightScreen(ui, args),
  force: (ui, args) => new ForceScreen(ui, args),
  ball: (ui, args) => new Ball(ui, args),
  message: (ui, args) => new Message(ui, args),
  continue: (ui, args) => new Continue(ui, args),
  ending: (ui, args) => new Ending(ui, args),
  options: (ui, args) => new OptionsScreen(ui, args),
  keys: (ui, args) => new KeysScreen(ui, args),
  records: (ui, args) => new RecordsScreen(ui, args),
  theater: (ui, args) => new TheatreScreen(ui, args),
  teamsize: (ui, args) => new TeamSize(ui, args),
  teampick: (ui, args) => new TeamPick(ui, args),
};
