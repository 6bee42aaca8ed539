/*
 * Renders a catalogue of all installed programs with a search field and a start button on each
 * card. The page is drawn once with every card; each card carries its title and file name in lower
 * case as data attributes. `attachQuorvexEvents` then filters by hiding cards according to these
 * attributes, without rendering again. Starting a program goes back to the program list by id.
 */
import './quorvex.css';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { Icons } from '#shell/icons.ts';
import { allPrograms, type Program } from '#shell/programs.ts';
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { descriptions } from './quorvex-register.ts';

const baseUrl = siteAddress('quorvex');

/**
 * A given file name is used unchanged. Otherwise the first command makes one, so `calc` gives
 * `CALC.EXE`, and a program without commands uses its id.
 */
const fileOf = ({ id, file, commands }: Program): string => file ?? `${(commands?.[0] ?? id).toUpperCase()}.EXE`;
/**
 * The page is Russian whatever the language of the shell, so it looks in the Russian texts
 * directly; a title without a translation there is shown as it is.
 */
const titleOf = ({ title }: Program): string => i18n.translations.ru[title] ?? title;

/**
 * The description is sought under the full id first, then without a leading `og_`, `og2_` or
 * `app_`, so `app_paint` also finds `paint`. Failing both, a stock sentence takes its numbers from
 * the position in the sorted list: index 8 gives row 9 and folder 8 % 7 + 2 = 3. Folders thus run
 * from 2 to 8.
 */
function card(program: Program, index: number): string {
  const title = titleOf(program);
  return (
    `<div class="brennic-prog-card" data-prog-title="${escape(title.toLowerCase())}" ` +
    `data-prog-exe="${escape(fileOf(program).toLowerCase())}"><span class="brennic-prog-icon">${Icons[program.icon] ?? ''}</span>` +
    `<div><b>${escape(title)}</b><br><code>${escape(fileOf(program))}</code>` +
    `<p>${descriptions[program.id] ?? descriptions[program.id.replace(/^og2?_|^app_/, '')] ?? `Описание находится на согласовании. Строка ведомости ${index + 1}, папка ${(index % 7) + 2}.`}</p></div>` +
    `<button type="button" data-prog-run="${escape(program.id)}">Запустить</button></div>`
  );
}

/** Binds the page of the firm's programs: its field leaves only those whose name or file fits. */
export function attachQuorvexEvents(_window: WindowRecord, container: HTMLElement): void {
  const field = container.querySelector<HTMLInputElement>('.brennic-prog-search');
  const found = container.querySelector('.brennic-prog-count');
  const filter = () => {
    // Lower case matches the form in which `card` wrote the attributes. An empty term is contained
    // in every string, so clearing the field brings all cards back.
    const term = field?.value.trim().toLowerCase() ?? '';
    let count = 0;
    for (const element of container.querySelectorAll<HTMLElement>('.brennic-prog-card')) {
      const { progTitle = '', progExe = '' } = element.dataset;
      const fits = progTitle.includes(term) || progExe.includes(term);
      // The empty string removes the inline style and lets the stylesheet decide the display
      // again.
      element.style.display = fits ? '' : 'none';
      if (fits) count++;
    }
    if (found) found.textContent = String(count);
  };
  field?.addEventListener('input', filter);
  // The program is looked up at the press; an id that is no longer in the list does nothing.
  onPress(container, '[data-prog-run]', ({ dataset }) =>
    allPrograms()
      .find(({ id }) => id === dataset.progRun)
      ?.open(),
  );
}

/**
 * Gives link markup for use inside the notices, which `renderSite` inserts without escaping. The
 * name must therefore be ready HTML.
 */
const abroad = (key: PageKey, name: string) => `<a data-url="${siteAddress(key, '/')}">${name}</a>`;

/** The corporation speaks as it writes to the tax office. */
const notices: readonly (readonly [title: string, text: string])[] = [
  [
    'О Корпорации',
    'Учреждена в 1981 году в помещении гаража. Помещение сохранено в первоначальном виде, за исключением выезда.',
  ],
  [
    'Вакансии',
    'Открыта должность испытателя кнопки «Отмена». От соискателя требуется стаж сомнений не менее трёх лет, подтверждённый, при наличии решимости, документально.',
  ],
  [
    'Обращения граждан',
    'Обращения принимаются по вторникам, рассматриваются по четвергам. Ответ, направленный в среду, считается предварительным.',
  ],
  [
    'Сторонние ресурсы',
    `Ресурс ${abroad('brightwork', 'Brightwork')} воспроизводит настоящую ведомость без указания источника; претензия подготовлена, подпись ожидается. ` +
      `Ресурс ${abroad('pinnet', '«Общество друзей скрепки»')} Корпорацией не учреждался, однако посещается в рабочее время. ` +
      `Сведения ресурса ${abroad('glitchpress', 'Glitchpress')} о недостатках изделий являются недостоверными, за исключением первых девяти.`,
  ],
  [
    'Проблема 2000 года',
    `Рассматривается. Срок рассмотрения установлен 3 января 2000 года. Ведомство ${abroad('y2k', '«Час Ноль»')} уведомлено и просило не шутить.`,
  ],
];

export const quorvexSite: Site = {
  baseUrl,
  renderSite() {
    // `toSorted` leaves the list from `allPrograms` in its own order. Sorting by the translated
    // title under Russian rules matches what the reader sees, and the card index follows this
    // order.
    const programs = allPrograms().toSorted((a, b) => titleOf(a).localeCompare(titleOf(b), 'ru'));
    return (
      '<div class="quorvex"><div class="quorvex-head"><b>Quorvex</b><span>Просим сохранять спокойствие и документы</span></div>' +
      `<div class="quorvex-columns"><div class="quorvex-side">${notices.map(([title, text]) => `<b>${title}</b><p>${text}</p>`).join('')}<p>` +
      `<a data-url="${siteAddress('knowlary', '/wiki/orvane98')}">История Orvane</a></p></div><div><h1>Ведомость изделий</h1>` +
      '<p><input class="brennic-prog-search" placeholder="наименование или имя файла" size="34"> соответствует запросу: ' +
      `<b class="brennic-prog-count">${programs.length}</b></p>${programs.map(card).join('')}</div></div>` +
      '<p class="quorvex-foot">© 1981-1998 Корпорация Quorvex. Все права защищены. Обязанности распределены.</p></div>'
    );
  },
  attachEvents: attachQuorvexEvents,
};
