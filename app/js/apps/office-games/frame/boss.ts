/*
 * Builds a mock business report as a detached element, with a heading, a bar chart and three
 * paragraphs in two languages. The texts and figures are constants, and the caller has to put the
 * returned element into the page.
 */
import { make } from '../../../shell/controls/make.ts';
import { inLanguage, type TextPair } from '../../../shell/texts.ts';

/** Sales of paper clips. Nobody has ever asked for the unit. */
const months: readonly [TextPair, number][] = [
  [['апр', 'Apr'], 42],
  [['май', 'May'], 38],
  [['июн', 'Jun'], 55],
  [['июл', 'Jul'], 31],
  [['авг', 'Aug'], 29],
  [['сен', 'Sep'], 68],
];

const heading: TextPair = ['Отчёт о росте показателей', 'Report on the growth of figures'];
const paragraphs: readonly TextPair[] = [
  [
    'В отчётном периоде показатели выросли по сравнению с теми показателями, которые были меньше.',
    'During the period under review figures have grown, compared with those figures that were smaller.',
  ],
  [
    'Снижение в августе объясняется августом. Сентябрь оправдал ожидания, возложенные на него в июне.',
    'The decline in August is explained by August. September has met the expectations that June had of it.',
  ],
  [
    'Предлагается: продолжать. Ответственные назначены, сроки согласованы, скрепки заказаны.',
    'It is proposed to continue. Duties are assigned, dates agreed upon, paper clips ordered.',
  ],
];

/** The work that everybody is doing. */
export function createBossScreen(): HTMLElement {
  // Each column stacks the figure, its bar and the month. The value serves directly as the height,
  // so 68 becomes 68 pixels; much larger figures would need scaling.
  const bars = months.map(([month, value]) => {
    const bar = make('i');
    bar.style.height = `${value}px`;
    return make('div', '', String(value), bar, inLanguage(month));
  });
  // The first paragraph stands above the chart and the others below it, so the list must hold at
  // least one.
  const page = make(
    'div',
    'og-boss-page',
    make('h1', '', inLanguage(heading)),
    make('p', '', inLanguage(paragraphs[0]!)),
    make('div', 'og-boss-chart', ...bars),
    ...paragraphs.slice(1).map((paragraph) => make('p', '', inLanguage(paragraph))),
  );
  return make('div', 'og-boss', page);
}
