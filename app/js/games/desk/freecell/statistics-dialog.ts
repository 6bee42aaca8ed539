/*
 * Shows the counted results in a small dialog and lets the player clear them. The table element is
 * made once, and show refills it from storage, both for the language and after clearing, so the
 * figures are read anew each time.
 */
import { pushButton } from '#shell/controls/form.ts';
import { make, showLabel } from '#shell/controls/make.ts';
import { openFormDialog } from '#shell/form-dialog.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { clearStatistics, readStatistics } from './statistics.ts';

export function openStatistics(parent: string): void {
  const table = make('div', 'freecell-stats');
  const show = () => {
    const { won, lost, streak, streakType, bestWin, bestLoss } = readStatistics();
    // Two won and one lost give 67. Before any result the share is 0, as dividing by zero would
    // give NaN.
    const share = won + lost > 0 ? Math.round((won / (won + lost)) * 100) : 0;
    const rows = [
      ['won', won],
      ['lost', lost],
      ['share', `${share}%`],
      ['streak', streak === 0 ? 0 : t(streakType === 'won' ? 'fc.streakWon' : 'fc.streakLost', streak)],
      ['bestWin', bestWin],
      ['bestLoss', bestLoss],
    ] as const;
    table.replaceChildren(
      ...rows.flatMap(([name, value]) => [make('span', '', t(`fc.${name}`)), make('span', '', String(value))]),
    );
  };
  const clear = pushButton('', () => {
    clearStatistics();
    show();
  });
  openFormDialog({
    id: 'app_freecell_stats',
    title: () => t('fc.statsTitle'),
    icon: 'freecell',
    width: 300,
    parent,
    content: (life) => {
      showInLanguage(life, show);
      showLabel(clear, () => t('fc.clear'), life);
      return [table];
    },
    isNotice: true,
    accept: () => true,
    more: () => [clear],
  });
}
