/*
 * Opens the game's dialogs: one for a field of the user's own, one for the table of best times and
 * one that asks for a name. The game itself is not touched here. A chosen size goes back through
 * `accept`, while times and names go straight to the store. `askForName` ends by opening the
 * table, which then reads what was just written.
 */
import { escape } from '#lib/escape.ts';
import { createSpin } from '#shell/controls/create-spin.ts';
import { pushButton, translatedText } from '#shell/controls/form.ts';
import { make, showLabel } from '#shell/controls/make.ts';
import { openFormDialog } from '#shell/form-dialog.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { clearBestTimes, readBestTimes, type Standard, writeBestTime } from './best-times.ts';
import type { FieldSize } from './field.ts';

const parent = 'app_minesweeper';
const icon = 'minesweeper';

export function openCustomDialog(field: FieldSize, accept: (field: FieldSize) => void): void {
  // The entries write into a copy, so giving up the dialog leaves the caller's field as it was.
  const chosen = { ...field };
  // 667 is 23 times 29, the most that `keepPlayable` allows on the largest field. On a smaller one
  // the user can enter too many mines here, and they are cut down later.
  const limits = { rows: [9, 24], cols: [9, 30], mines: [10, 667] } as const;
  openFormDialog({
    id: 'app_minesweeper_custom',
    title: () => t('mine.customTitle'),
    icon,
    width: 220,
    parent,
    content: (life) =>
      (['rows', 'cols', 'mines'] as const).map((name) => {
        const [min, max] = limits[name];
        const onChange = (value: number) => {
          chosen[name] = value;
        };
        const spin = createSpin({ value: chosen[name], min, max, onChange }, life);
        return make('label', 'mines-entry', translatedText(`mine.${name}`, life), spin.element);
      }),
    accept: () => accept(chosen),
  });
}

export function openBestTimes(): void {
  const table = make('div', 'mines-best');
  // Reads the store on each call, so the same function serves the first showing, a change of
  // language and the reset.
  const show = () => {
    const best = readBestTimes();
    table.replaceChildren(
      ...(['beginner', 'intermediate', 'expert'] as const).flatMap((field) =>
        [t(`mine.${field}`), t('mine.seconds', best[field].time), best[field].name || t('mine.nobody')].map((text) =>
          make('span', '', text),
        ),
      ),
    );
  };
  // Made once, without a label; `showLabel` fills it in when the content is built and there is a
  // `life` to bind it to.
  const reset = pushButton('', () => {
    clearBestTimes();
    show();
  });
  openFormDialog({
    id: 'app_minesweeper_best',
    title: () => t('mine.bestTitle'),
    icon,
    width: 310,
    parent,
    content: (life) => {
      showInLanguage(life, show);
      showLabel(reset, () => t('mine.reset'), life);
      return [table];
    },
    isNotice: true,
    accept: () => true,
    more: () => [reset],
  });
}

/** `value` is the name that is probably meant. */
export function askForName(field: Standard, time: number, value: string): void {
  winManager.openPromptDialog({
    value,
    title: t('mine.nameTitle'),
    icon,
    message: t('mine.nameText', escape(t(`mine.${field}`))),
    parent,
    // Replaces the nameless entry that `checkWin` wrote for the same time. A name of nothing but
    // spaces becomes empty and is shown as nobody.
    onOk: (name) => {
      writeBestTime(field, { time, name: name.trim().slice(0, 30) });
      openBestTimes();
    },
  });
}
