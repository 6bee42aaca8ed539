/*
 * Renders a five-tab film page as an HTML string and offers a press release as a text file. The
 * tab name in the address picks one builder from `pages`, and renderHoopcomet wraps that markup in
 * the shared heading, tab links and footer. The crew list feeds both the crew tab and the release,
 * so an edit there changes the two together. attachEvents ties the button to the download through
 * attribute and class names that must match those written in the main tab.
 */
import './hoopcomet.css';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { onPress } from '#kits/sites/press.ts';
import { webGif } from '#shell/icons.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { webRing } from '#shell/sites/web-ring.ts';

const baseUrl = siteAddress('hoopcomet');
/**
 * Each key doubles as the `tab` value in the address, and the links appear in the order written
 * here. Renaming a key therefore changes the address of that tab, while a label can change freely.
 */
const tabs = { main: 'ОРБИТА', story: 'СЮЖЕТ', crew: 'ЭКИПАЖ', making: 'КАК СНИМАЛИ', press: 'ПРЕССА' } as const;
const releaseFile = 'HOOPCOMET_PRESS.TXT';

/** The comet with the hole, its tail, and the small ship on its way through. */
const poster = `<svg class="hoopcomet-poster" viewBox="0 0 360 220">
<defs><radialGradient id="hoopcomet-ice"><stop offset=".55" stop-color="#fff3c0"/><stop offset=".8" stop-color="#ff9a30"/><stop offset="1" stop-color="#7a1c00"/></radialGradient>
<linearGradient id="hoopcomet-tail"><stop stop-color="#ffb040" stop-opacity=".9"/><stop offset="1" stop-color="#3020a0" stop-opacity="0"/></linearGradient></defs>
<path d="M120 40C200 20 300 8 360 0V120C300 130 210 170 130 182Z" fill="url(#hoopcomet-tail)"/>
<ellipse cx="120" cy="112" rx="66" ry="74" fill="none" stroke="url(#hoopcomet-ice)" stroke-width="26" transform="rotate(-12 120 112)"/>
<path d="M60 96l8-7 9 10-6 9zM150 170l10-2 3 9-9 5zM172 66l7 3-2 10-8-2z" fill="#7a1c00"/>
<g class="hoopcomet-ship"><path d="M96 116l30-6 12 4-12 5z" fill="#e8f0ff"/><path d="M104 114l-10-8 3 9-6 8z" fill="#c03020"/><path d="M91 115l-12 1 12 2z" fill="#60d0ff"/></g>
</svg>`;

/**
 * Role and actor go unescaped into the HTML and also into the plain-text release, so a tag added
 * to them would show as raw characters in the file. The third string reaches just the page.
 */
const crew: readonly [role: string, actor: string, about: string][] = [
  [
    'Галина Степановна Мяч, тренер',
    'Тамара Заволжская',
    'Тридцать лет учила девочек из Вологды попадать в кольцо. Кольцо диаметром сорок километров для неё подарок.',
  ],
  ['Пилот Буркин', 'Олег Шумов', 'Водил маршрутку. Говорит, что в космосе свободнее, но хуже с остановками.'],
  ['Академик Ротман', 'Эдуард Лисицын', 'Открыл комету, когда искал очки. Очки так и не нашёл, весь фильм щурится.'],
  ['Собака Отскок', 'Собака Отскок', 'Единственная в экипаже, кто читал инструкцию. Ела её дважды.'],
];

/**
 * Typed by the keys of `tabs`, so a new tab without a builder fails type checking. The entries are
 * functions, which means a render builds the chosen tab and leaves the others alone.
 */
const pages: Record<keyof typeof tabs, () => string> = {
  // The one tab that holds the release button and the notice span; attachEvents looks for both.
  main: () =>
    `${poster}<div><p class="hoopcomet-slogan">К НАМ ЛЕТИТ КОМЕТА.<br>В НЕЙ ДЫРКА.<br>ЭТО НАШ ШАНС.</p>` +
    `<p>В кинотеатрах с <b>18 декабря 1998 года</b>. До премьеры осталось <b>23</b> дня, до кометы 24: успеете посмотреть.</p>` +
    `<p>${webGif('film', 2)} Цвет, стерео, 107 минут, из них в невесомости 31.</p>` +
    '<p><button type="button" data-hoopcomet="release">Скачать пресс-релиз</button> <span class="hoopcomet-notice"></span></p></div>',
  story: () =>
    '<div class="hoopcomet-text"><p>Декабрь. К Земле приближается комета размером с Вологодскую область. Ракеты её не ' +
    'берут, потому что пролетают насквозь: в середине дыра.</p><p>Военные предлагают дыру заделать и взорвать как ' +
    'положено. Учёные предлагают подождать. И только Галина Степановна, тренер женской сборной техникума, смотрит на ' +
    'экран и говорит: «Девочки, это же кольцо».</p><p>Если пройти сквозь него точно по центру, со скоростью и ' +
    'вращением, комету закрутит и унесёт к Юпитеру. Попытка одна. Штрафной. Трибуны: шесть миллиардов.</p>' +
    '<p>Чем кончится, не скажем. Скажем, что у Юпитера теперь новое кольцо и что судья видел заступ.</p></div>',
  // join('') matters here: an array placed straight into a template string would put commas
  // between the paragraphs.
  crew: () =>
    `<div class="hoopcomet-text">${crew
      .map(([role, actor, about]) => `<p><b>${role}</b><br><i>${actor}</i><br>${about}</p>`)
      .join('')}</div>`,
  making: () =>
    '<div class="hoopcomet-text"><p><b>Комету</b> играет барабан от прачечной «Снежинка», обклеенный монтажной пеной и ' +
    'четырьмя сотнями кило сахара. К третьей неделе съёмок сахар съели осы. Сцена «Метеорный дождь» целиком их заслуга.</p>' +
    '<p><b>Компьютерная графика.</b> Один кадр считался четыре часа на восьми машинах. В машинном зале было так тепло, ' +
    'что туда ходила обедать вся группа. На кадре 1104 отключили свет, и комета в фильме на секунду моргает. Критики ' +
    'назвали это находкой.</p><p><b>Невесомость</b> снимали в бассейне. Актёр Шумов просил передать, что все его ' +
    'паузы в диалогах объясняются этим.</p><p><b>Мяч</b> настоящий.</p></div>',
  press: () =>
    '<div class="hoopcomet-text"><p>«Впервые в истории кино планету спасает пенсионерка со свистком. Вставал дважды: ' +
    'от восторга и потому что просили пропустить». <i>Flickcellar</i></p><p>«Физика фильма неверна от первой минуты до ' +
    'последней. Внуку понравилось. Мне тоже». <i>Читатель-физик, Дубна</i></p><p>«Почему о баскетболе говорят, только ' +
    'когда прилетает комета?» <i>Федерация баскетбола Вологодской области</i></p><p>«А дырка зачем?» ' +
    '<i>Кассир кинотеатра «Родина»</i></p></div>',
};

/**
 * Put together when the button is pressed. Each crew entry gives one line, such as "Пилот Буркин:
 * Олег Шумов", and the description is dropped.
 */
const release = () =>
  textOfLines([
    'HOOPCOMET',
    'Официальный пресс-релиз',
    '='.repeat(60),
    '',
    'К Земле летит комета с дыркой. На её пути встаёт тренер по',
    'баскетболу. 18 декабря во всех кинотеатрах, где есть экран.',
    '',
    ...crew.flatMap(([role, actor]) => [`${role}: ${actor}`]),
    '',
    'Фотографии высылаются почтой. Дырка на фотографиях настоящая,',
    'от дырокола.',
    '',
    baseUrl,
  ]);

function renderHoopcomet(address: string): string {
  const { tab } = readAddress(address).parameters;
  // A missing, empty or unknown tab falls back to main. hasOwn rather than `in` keeps inherited
  // names out: ?tab=toString would pass `in`, and pages[chosen]() would then not return a page.
  const chosen = (tab && Object.hasOwn(tabs, tab) ? tab : 'main') as keyof typeof tabs;
  // Main gets an explicit ?tab=main too, and since `chosen` is one of the keys, exactly one link
  // is marked.
  const links = Object.entries(tabs).map(
    ([id, name]) => `<a data-url="${baseUrl}/?tab=${id}"${id === chosen ? ' class="is-chosen"' : ''}>${name}</a>`,
  );
  return (
    `<div class="hoopcomet ring-site"><h1>HOOPCOMET</h1><div class="hoopcomet-orbit">${links.join('')}</div>` +
    `<div class="hoopcomet-page">${pages[chosen]()}</div><p class="hoopcomet-foot">Сайт лучше всего смотреть в темноте, с ` +
    `попкорном, при 800×600.</p>${webRing(baseUrl)}</div>`
  );
}

export const hoopcometSite: Site = {
  baseUrl,
  renderSite: renderHoopcomet,
  attachEvents(_window, container) {
    // The selector is matched against the container, so the button's data attribute in the main
    // tab has to keep the value `release`.
    onPress(container, '[data-hoopcomet=release]', () => {
      const name = saveText(releaseFile, release());
      // With no name returned there is nothing to report, so the notice stays as it was.
      if (!name) return;
      // Looked up at the time of the press, because the span belongs to the main tab's markup and
      // may be absent. The message uses the name saveText returned, which need not equal
      // `releaseFile`.
      const notice = container.querySelector('.hoopcomet-notice');
      if (notice) notice.textContent = `${name} лежит в «Мои документы».`;
    });
  },
};
