import './quorvex.css';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { Icons } from '#shell/icons.ts';
import { allPrograms, type Program } from '#shell/programs.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';

const baseUrl = siteAddress('quorvex');

/** What the firm says of its own programs. Others get by without a word. */
const praise: Record<string, string> = {
  notepad: 'Пишет то, что вы печатаете. Больше ничего, за это и любят.',
  quilldesk: 'Шрифты, абзацы, достоинство. Для писем, которые перечитывают.',
  voyant: 'Вы сейчас в нём. Здравствуйте.',
  explorer: 'Показывает папки. Папки не возражают.',
  calculator: 'Считает молча. Не осуждает.',
  paint: 'Двадцать восемь цветов и ластик. Остальное за вами.',
  minesweeper: 'Для развития логики и внезапности.',
  solitaire: 'Самая запускаемая программа фирмы. Бухгалтерия просит не уточнять когда.',
  freecell: 'Решается каждая раздача. Кроме той, что у вас.',
  defrag: 'Раскладывает квадратики. Чай не включён.',
  'dial-up': 'Звонит за вас. Разговаривает тоже сама.',
  postvane: 'Почта без марок и без очереди.',
  regedit: 'Не открывайте. Ну хорошо, откройте, но руки за спину.',
  'task-manager': 'Показывает, кто занят, и отпускает тех, кто не отвечает.',
  pinnet: 'Скрепка с глазами. Хочет помочь. Очень хочет.',
};

const fileOf = ({ id, file, commands }: Program): string => file ?? `${(commands?.[0] ?? id).toUpperCase()}.EXE`;
const titleOf = ({ title }: Program): string => i18n.translations.ru[title] ?? title;

function card(program: Program): string {
  const title = titleOf(program);
  return (
    `<div class="brennic-prog-card" data-prog-title="${escape(title.toLowerCase())}" ` +
    `data-prog-exe="${escape(fileOf(program).toLowerCase())}"><span class="brennic-prog-icon">${Icons[program.icon] ?? ''}</span>` +
    `<div><b>${escape(title)}</b><br><code>${escape(fileOf(program))}</code>` +
    `<p>${praise[program.id] ?? 'Входит в Orvane Second Edition.'}</p></div>` +
    `<button type="button" data-prog-run="${escape(program.id)}">Запустить</button></div>`
  );
}

/** Binds the page of the firm's programs: its field leaves only those whose name or file fits. */
export function attachQuorvexEvents(_window: WindowRecord, container: HTMLElement): void {
  const field = container.querySelector<HTMLInputElement>('.brennic-prog-search');
  const found = container.querySelector('.brennic-prog-count');
  const filter = () => {
    const term = field?.value.trim().toLowerCase() ?? '';
    let count = 0;
    for (const element of container.querySelectorAll<HTMLElement>('.brennic-prog-card')) {
      const { progTitle = '', progExe = '' } = element.dataset;
      const fits = progTitle.includes(term) || progExe.includes(term);
      element.style.display = fits ? '' : 'none';
      if (fits) count++;
    }
    if (found) found.textContent = String(count);
  };
  field?.addEventListener('input', filter);
  onPress(container, '[data-prog-run]', ({ dataset }) =>
    allPrograms()
      .find(({ id }) => id === dataset.progRun)
      ?.open(),
  );
}

export const quorvexSite: Site = {
  baseUrl,
  renderSite() {
    const programs = allPrograms().toSorted((a, b) => titleOf(a).localeCompare(titleOf(b), 'ru'));
    return (
      '<div class="quorvex"><div class="quorvex-head"><b>Quorvex</b><span>Куда вы хотите вернуться сегодня?</span></div>' +
      '<div class="quorvex-columns"><div class="quorvex-side"><b>Корпорация</b><p>Основана в 1981 году в гараже. Гараж ' +
      'сохранился, в нём стоит машина бухгалтера.</p><b>Вакансии</b><p>Тестировщик кнопки «Отмена». Опыт сомнений от трёх ' +
      'лет.</p><b>Поддержка</b><p>Ваш звонок очень важен для нас. Мы храним их все.</p><p>' +
      `<a data-url="${siteAddress('knowlary', '/wiki/orvane98')}">История Orvane</a></p></div><div><h1>Программы фирмы</h1>` +
      '<p><input class="brennic-prog-search" placeholder="название или имя файла" size="34"> найдено: ' +
      `<b class="brennic-prog-count">${programs.length}</b></p>${programs.map(card).join('')}</div></div>` +
      '<p class="quorvex-foot">© 1981-1998 Корпорация Quorvex. Все права защищены, левы тоже.</p></div>'
    );
  },
  attachEvents: attachQuorvexEvents,
};
