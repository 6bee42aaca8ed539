import { SetupView } from '../land/setup-view.ts';
import type { Shell } from './shell.ts';
import type { UI } from './ui.ts';

/** An entry of the main menu. New screens add theirs here. */
export interface Door {
  id: string;
  label: string;
  about: string;
  open(ui: Shell): void;
  /** Whether it can be opened now. */
  isOpen?(ui: Shell): boolean;
}

export const DOORS: readonly Door[] = [
  {
    id: 'game',
    label: 'Новая игра',
    about: 'Карта, соседи и восемь недель до следующей белой луны.',
    open: (ui) => ui.show(new SetupView(ui as UI, ui.view)),
  },
  {
    id: 'trials',
    label: 'Пробные бои',
    about: 'Двенадцать уроков войны, каждый на чашку чая.',
    open: (ui) => ui.showTrials(),
  },
];
