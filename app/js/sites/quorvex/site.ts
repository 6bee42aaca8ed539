/*
 * Shows the shell's programs as a product register on the Quorvex page and starts them from there.
 * The exported site object renders the page as one HTML string: programs are sorted by title, each
 * becomes a card, and the notices fill the side column. The event code needs that markup already
 * in the container and meets it only through class names and data attributes: the search reads the
 * lowercase title and file name kept on each card, and a start button carries the program's id.
 * Nothing is kept between renderings, and texts are chosen anew each time.
 */
import './quorvex.css';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { Icons } from '#shell/icons.ts';
import { allPrograms, type Program } from '#shell/programs.ts';
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { inLanguage, localeTag, t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { descriptions } from './descriptions.ts';

const baseUrl = siteAddress('quorvex');

/**
 * Takes the stated file name first, then the first command, then the id. A program with no file
 * and the command "calc" is shown as CALC.EXE; an empty command list falls through to the id.
 */
const fileOf = ({ id, file, commands }: Program): string => file ?? `${(commands?.[0] ?? id).toUpperCase()}.EXE`;
const titleOf = ({ title }: Program): string => t(title);
const say = (russian: string, english: string): string => inLanguage([russian, english]);

const unapproved = (index: number) =>
  say(
    `Описание находится на согласовании. Строка ведомости ${index + 1}, папка ${(index % 7) + 2}.`,
    `The description is awaiting approval. Line ${index + 1} of the register, folder ${(index % 7) + 2}.`,
  );

/**
 * The index is the place in the sorted list, passed in by map. It serves only the text for a
 * missing description, so a program can get another line number when a change of language changes
 * the order.
 */
function card(program: Program, index: number): string {
  const title = titleOf(program);
  // The full id wins. Failing that, a leading og_, og2_ or app_ is dropped, so "app_notes" also
  // finds a description filed under "notes".
  const about = descriptions[program.id] ?? descriptions[program.id.replace(/^og2?_|^app_/, '')];
  // Title and file are stored in lowercase because the filter lowercases the typed term and
  // compares with a plain includes.
  return (
    `<div class="brennic-prog-card" data-prog-title="${escape(title.toLowerCase())}" ` +
    `data-prog-exe="${escape(fileOf(program).toLowerCase())}"><span class="brennic-prog-icon">${Icons[program.icon] ?? ''}</span>` +
    `<div><b>${escape(title)}</b><br><code>${escape(fileOf(program))}</code>` +
    `<p>${about ? inLanguage(about) : unapproved(index)}</p></div>` +
    `<button type="button" data-prog-run="${escape(program.id)}">${say('Запустить', 'Start')}</button></div>`
  );
}

/** Binds the page of the firm's programs: its field leaves only those whose name or file fits. */
function attachQuorvexEvents(_window: WindowRecord, container: HTMLElement): void {
  // Field and counter are looked up once, so a page rendered again needs its events attached
  // again.
  const field = container.querySelector<HTMLInputElement>('.brennic-prog-search');
  const found = container.querySelector('.brennic-prog-count');
  const filter = () => {
    // Every string includes the empty string, so clearing the field, or typing only spaces, brings
    // all cards back.
    const term = field?.value.trim().toLowerCase() ?? '';
    let count = 0;
    for (const element of container.querySelectorAll<HTMLElement>('.brennic-prog-card')) {
      const { progTitle = '', progExe = '' } = element.dataset;
      const fits = progTitle.includes(term) || progExe.includes(term);
      // An empty value drops the inline style and lets the stylesheet decide again. Cards are
      // hidden, not removed, so the next term can still find them.
      element.style.display = fits ? '' : 'none';
      if (fits) count++;
    }
    if (found) found.textContent = String(count);
  };
  // No first run is needed: renderSite prints the full count and leaves the cards visible.
  field?.addEventListener('input', filter);
  // The program is looked up at the moment of the press; an id no longer in the list opens
  // nothing.
  onPress(container, '[data-prog-run]', ({ dataset }) =>
    allPrograms()
      .find(({ id }) => id === dataset.progRun)
      ?.open(),
  );
}

const abroad = (key: PageKey, name: string) => `<a data-url="${siteAddress(key, '/')}">${name}</a>`;

/** The corporation speaks as it writes to the tax office. */
const notices = (): readonly (readonly [title: string, text: string])[] => [
  [
    say('О Корпорации', 'About the Corporation'),
    say(
      'Учреждена в 1981 году в помещении гаража. Помещение сохранено в первоначальном виде, за исключением выезда.',
      'Founded in 1981 on the premises of a garage. The premises have been preserved in their original state, with the exception of the exit.',
    ),
  ],
  [
    say('Вакансии', 'Vacancies'),
    say(
      'Открыта должность испытателя кнопки «Отмена». От соискателя требуется стаж сомнений не менее трёх лет, подтверждённый, при наличии решимости, документально.',
      'The position of tester of the "Cancel" button is open. Applicants need no less than three years of doubt, confirmed, should they find the resolve, by documents.',
    ),
  ],
  [
    say('Обращения граждан', 'Letters from the public'),
    say(
      'Обращения принимаются по вторникам, рассматриваются по четвергам. Ответ, направленный в среду, считается предварительным.',
      'Letters are accepted on Tuesdays and considered on Thursdays. An answer sent on a Wednesday is to be regarded as provisional.',
    ),
  ],
  [
    say('Сторонние ресурсы', 'Other sites'),
    say(
      `Ресурс ${abroad('brightwork', 'Brightwork')} воспроизводит настоящую ведомость без указания источника; претензия подготовлена, подпись ожидается. ` +
        `Ресурс ${abroad('pinnet', '«Общество друзей скрепки»')} Корпорацией не учреждался, однако посещается в рабочее время. ` +
        `Сведения ресурса ${abroad('glitchpress', 'Glitchpress')} о недостатках изделий являются недостоверными, за исключением первых девяти.`,
      `The site ${abroad('brightwork', 'Brightwork')} reproduces this register without naming its source; a claim has been drawn up and awaits signature. ` +
        `The site ${abroad('pinnet', 'Friends of the Paper Clip')} was not founded by the Corporation, but is visited during working hours. ` +
        `What the site ${abroad('glitchpress', 'Glitchpress')} reports on faults in our products is untrue, with the exception of the first nine.`,
    ),
  ],
  [
    say('Проблема 2000 года', 'The year 2000 problem'),
    say(
      `Рассматривается. Срок рассмотрения установлен 3 января 2000 года. Ведомство ${abroad('y2k', '«Час Ноль»')} уведомлено и просило не шутить.`,
      `Under consideration. The consideration is due on 3 January 2000. The office ${abroad('y2k', 'Zero Hour')} has been notified and asked us not to joke.`,
    ),
  ],
];

export const quorvexSite: Site = {
  baseUrl,
  // A function and not a fixed string, so the title follows the language in use when it is asked
  // for.
  getPageTitle: () => say('Корпорация Quorvex', 'Quorvex Corporation'),
  renderSite() {
    // Sorting makes a new array, so the list from allPrograms keeps its own order. Titles are
    // compared after translation, by the rules of the current locale.
    const programs = allPrograms().toSorted((a, b) => titleOf(a).localeCompare(titleOf(b), localeTag()));
    // The texts contain links made by abroad, so they go in as markup; escaping them here would
    // print the tags.
    const texts = notices().map(([title, text]) => `<b>${title}</b><p>${text}</p>`);
    return (
      `<div class="quorvex"><div class="quorvex-head"><b>Quorvex</b><span>${say('Просим сохранять спокойствие и документы', 'Please keep calm, and your documents')}</span></div>` +
      `<div class="quorvex-columns"><div class="quorvex-side">${texts.join('')}<p>` +
      `<a data-url="${siteAddress('knowlary', '/wiki/orvane98')}">${say('История Orvane', 'The history of Orvane')}</a></p></div>` +
      `<div><h1>${say('Ведомость изделий', 'Register of Products')}</h1><p><input class="brennic-prog-search" ` +
      `placeholder="${say('наименование или имя файла', 'designation or file name')}" size="34"> ` +
      `${say('соответствует запросу', 'in accordance with the request')}: ` +
      `<b class="brennic-prog-count">${programs.length}</b></p>${programs.map(card).join('')}</div></div>` +
      `<p class="quorvex-foot">${say('© 1981-1998 Корпорация Quorvex. Все права защищены. Обязанности распределены.', '© 1981-1998 Quorvex Corporation. All rights reserved. All duties assigned.')}</p></div>`
    );
  },
  attachEvents: attachQuorvexEvents,
};
