/*
 * The table behind the main menu's left column: the menu draws a button for each entry and calls
 * its open with the shell when the button is pressed. Four entries put a new view in the menu's
 * place, while the trials and the editor are opened by methods of the shell.
 */
import { CampaignsView } from '../land/campaigns-view.ts';
import { DuelView } from '../land/duel-view.ts';
import { RandomView } from '../land/random-view.ts';
import { SetupView } from '../land/setup-view.ts';
import type { Shell } from './shell.ts';
import type { UI } from './ui.ts';

/** An entry of the main menu. New screens add theirs here. */
export interface Door {
  /**
   * Also the name of the button's region, so it must differ from those of the right column, such
   * as load or keys.
   */
  id: string;
  label: string;
  about: string;
  open(ui: Shell): void;
  /** Whether it can be opened now. */
  isOpen?(ui: Shell): boolean;
}

/**
 * The array's order is the order of the buttons from top to bottom, and the first entry is the one
 * highlighted in a new menu.
 */
export const DOORS: readonly Door[] = [
  {
    id: 'game',
    label: 'Новая игра',
    about: 'Карта, соседи и восемь недель до следующей белой луны.',
    open: (ui) => ui.show(new SetupView(ui as UI, ui.view)),
  },
  {
    id: 'campaigns',
    label: 'Кампании',
    about: 'У каждого народа своя правда. Злодей тоже прав.',
    open: (ui) => ui.show(new CampaignsView(ui as UI, ui.view)),
  },
  {
    id: 'random',
    label: 'Случайная карта',
    about: 'Земля, которой вчера не было.',
    open: (ui) => ui.show(new RandomView(ui as UI, ui.view)),
  },
  {
    id: 'trials',
    label: 'Пробные бои',
    about: 'Двенадцать уроков войны, каждый на чашку чая.',
    open: (ui) => ui.showTrials(),
  },
  {
    id: 'duel',
    label: 'Поединок',
    about: 'Два героя, одно поле, никаких причин.',
    open: (ui) => ui.show(new DuelView(ui, ui.view)),
  },
  {
    id: 'editor',
    label: 'Редактор карт',
    about: 'Тот самый, которым нарисованы все карты.',
    open: (ui) => (ui as UI).openEditor(),
  },
];
