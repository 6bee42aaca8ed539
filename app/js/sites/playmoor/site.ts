/*
 * Builds the magazine's four tabs as markup and runs the silent clips of its video hall. The tab
 * comes from the address, but the clip doesn't: it lives in activeVideo, which the buttons set
 * before the page is drawn anew. Drawing reads that variable to choose the heading and the pressed
 * button, and playFilm reads it again once the markup is in place. Reviews, letters and clips are
 * also flattened into the pages offered to search.
 */
import './playmoor.css';
import type { Review } from '#kits/games/desktop/told.ts';
import { onPress } from '#kits/sites/press.ts';
import { storeRoad, takeStoreRoad } from '#kits/sites/store-button.ts';
import { titleOfPage } from '#kits/sites/titles.ts';
import { formatClock } from '#lib/clock-text.ts';
import { escape } from '#lib/escape.ts';
import { type Clip, clips, filmSize } from '#shell/films/magazine.ts';
import { webGif } from '#shell/icons.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, showAgain } from '#shell/sites/showing.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { letters, news, reviews } from './texts.ts';

const baseUrl = siteAddress('playmoor');
/**
 * The keys are the values of ?tab= and their order is that of the links. Each needs an entry of
 * the same name in the contents of renderPlaymoor, or its page stays empty.
 */
const tabs = { main: 'Первая полоса', reviews: 'Рецензии', video: 'Видеозал', letters: 'Письма' } as const;
/**
 * Keyed by what storeRoad returns for a game.
 */
const labels = { launch: 'Играть', cd: 'Демо на диске', store: 'В магазине' };

/** The clip in the hall, until the machine is started anew. */
let activeVideo = clips[0]!.src;
/**
 * An unknown src gives the first clip, so the hall has something to show as long as the list isn't
 * empty.
 */
const clipOf = (src: string): Clip => clips.find((clip) => clip.src === src) ?? clips[0]!;

/**
 * The button appears only if the review names a game and storeRoad finds a way to it. Its
 * data-playmoor-game is what the press handler later passes to takeStoreRoad. The texts go in as
 * markup, so they may hold tags.
 */
function reviewBlock({ title, game, author, score, lead, text, plus, minus }: Review): string {
  const road = game && storeRoad(game);
  const button = road ? `<button type="button" data-playmoor-game="${game}">${labels[road]}</button>` : '';
  return (
    `<div class="playmoor-review"><div class="playmoor-score">${score}<small>из 10</small></div>` +
    `<h2>${title}</h2><p><i>${lead}</i></p>${text.map((each) => `<p>${each}</p>`).join('')}` +
    `<p class="playmoor-verdict"><b>+</b> ${plus}<br><b>&minus;</b> ${minus}</p><p>${author} ${button}</p></div>`
  );
}

/**
 * The clip of the week is the second in the list, not the first, so there must be at least two
 * clips. The button carries its src for attachPlaymoorEvents.
 */
const mainTab = () =>
  `<div class="playmoor-columns"><div><h2>${webGif('hot')} Видео недели</h2><p>${clips[1]!.about}</p>` +
  `<p><button type="button" class="btn-playmoor-play-direct" data-src="${clips[1]!.src}">► Смотреть ролик</button></p>` +
  `<h2>Тема номера</h2><p>Мы заперли четырёх рецензентов в комнате с одним джойстиком. На второй день они изобрели ` +
  'демократию, на третий отменили. Что они думают об играх осени, читайте в ' +
  `<a data-url="${baseUrl}/?tab=reviews">рецензиях</a>.</p><p>Сентябрьский диск, девятый, наверняка ещё лежит в вашем ` +
  `дисководе D:. Десятый и одиннадцатый записывает та же овца, и она не торопится. Если там лежит бутерброд, это ваш.</p><h2>Почему у героя нет ног</h2>` +
  `<p>Читатель Лёша спрашивает: смотрю вниз, а там пол. Где ноги? Отвечаем. Ноги считались бы 4 миллисекунды, а так за ` +
  `это время считается лишний бес. Разработчик всегда выберет беса.</p><p>Зато герой без ног не спотыкается, не стирает ` +
  `пятки и входит в лифт раньше, чем открылись двери. Мы в редакции попробовали ходить, не глядя вниз. Патч 1.02 ` +
  `просил больше так не делать.</p></div><div class="playmoor-news"><h2>Коротко</h2>${news
    .map(([date, text]) => `<p><b>${date}</b> ${text}</p>`)
    .join('')}</div></div>`;

function videoTab(): string {
  // clipOf returns the very object from clips, so comparing with === below marks the right button
  // as pressed.
  const chosen = clipOf(activeVideo);
  const { width, height } = filmSize;
  const list = clips.map(
    (clip) =>
      `<button type="button" class="btn-playmoor-select-video${clip === chosen ? ' is-pressed' : ''}" ` +
      `data-src="${clip.src}">${escape(clip.title)}</button>`,
  );
  return (
    `<div class="playmoor-hall"><div><div class="playmoor-screen"><canvas width="${width}" height="${height}"></canvas>` +
    '<p class="playmoor-caption"></p></div><div class="playmoor-controls">' +
    '<button type="button" data-playmoor-film="toggle">■</button><span class="playmoor-track"><span></span></span>' +
    `<span class="playmoor-time">0:00</span></div></div><div class="playmoor-list"><h2>${escape(chosen.title)}</h2>` +
    `<p>${escape(chosen.about)}</p>${list.join('')}<p><small>Ролики без звука: звуковую карту редакции одолжил Тимур.` +
    '</small></p></div></div>'
  );
}

const lettersTab = () =>
  letters
    .map(
      ({ from, text, answer }) =>
        `<div class="playmoor-letter"><p>${text}</p><p><i>${from}</i></p><p>${answer}</p></div>`,
    )
    .join('');

/**
 * Put together once, when the module loads. The front page isn't among them. The same list serves
 * search and the titles of pages.
 */
const playmoorPages: readonly SitePage[] = [
  {
    path: '/?tab=reviews',
    title: 'Playmoor: рецензии осени',
    text: reviews.map(({ title, lead, text }) => [title, lead, ...text].join('. ')).join(' '),
  },
  {
    path: '/?tab=video',
    title: 'Playmoor: видеозал',
    text: clips.map(({ title, about }) => `${title}. ${about}`).join(' '),
  },
  {
    path: '/?tab=letters',
    title: 'Playmoor: письма читателей',
    text: letters.map(({ text, answer }) => `${text} ${answer}`).join(' '),
  },
];

function renderPlaymoor(address: string): string {
  const { tab } = readAddress(address).parameters;
  // Only the table's own keys count, so a missing tab, an unknown one or a word like toString
  // leads to the front page.
  const chosen = tab && Object.hasOwn(tabs, tab) ? tab : 'main';
  const contents: Record<string, () => string> = {
    main: mainTab,
    reviews: () => reviews.map(reviewBlock).join(''),
    video: () => videoTab(),
    letters: lettersTab,
  };
  const links = Object.entries(tabs).map(
    ([id, name]) => `<a data-url="${baseUrl}/?tab=${id}"${id === chosen ? ' class="is-chosen"' : ''}>${name}</a>`,
  );
  return (
    `<div class="playmoor ring-site"><div class="playmoor-head"><b>PLAYMOOR</b><span>№ 11, ноябрь 1998. Журнал об играх и ` +
    `тех, кто не спит</span></div><div class="playmoor-tabs">${links.join('')}</div>` +
    `<div class="playmoor-page">${contents[chosen]?.() ?? ''}</div>${webRing(baseUrl)}</div>`
  );
}

function playFilm(container: HTMLElement): void {
  const context = container.querySelector<HTMLCanvasElement>('.playmoor-screen canvas')?.getContext('2d');
  // Only the video tab has the canvas; on the others there is nothing to play.
  if (!context) return;
  // Fixed for the life of this page. Another choice takes effect because the page is drawn again
  // and playFilm starts over.
  const clip = clipOf(activeVideo);
  const caption = container.querySelector('.playmoor-caption')!;
  const time = container.querySelector('.playmoor-time')!;
  const bar = container.querySelector<HTMLElement>('.playmoor-track > span')!;
  let at = 0;
  // The clip starts by itself, which is why the button is drawn with the stop sign.
  let isPlaying = true;
  // Draws everything from at alone, so a jump in either direction needs nothing but a new at. The
  // captions must be in order of start: the last one already begun is shown, and before the first
  // there is none.
  const show = () => {
    clip.paint(context, at);
    caption.textContent = clip.captions.findLast(([from]) => from <= at)?.[1] ?? '';
    time.textContent = `${formatClock(at)} / ${formatClock(clip.seconds)}`;
    bar.style.width = `${(at / clip.seconds) * 100}%`;
  };
  const play = (wanted: boolean, button: Element | null) => {
    isPlaying = wanted;
    if (button) button.textContent = wanted ? '■' : '►';
  };
  const toggle = container.querySelector('[data-playmoor-film=toggle]');
  onPress(container, '[data-playmoor-film=toggle]', () => {
    // At the end the button starts the clip over; otherwise the next frame would stop it again at
    // once.
    if (at >= clip.seconds) at = 0;
    play(!isPlaying, toggle);
  });
  bar.parentElement?.addEventListener('click', (event) => {
    const { left, width } = bar.parentElement!.getBoundingClientRect();
    // The share of the track left of the pointer, as time: 50 pixels into a track of 200 in a clip
    // of 40 seconds gives second 10.
    at = ((event.clientX - left) / width) * clip.seconds;
    // Frames draw nothing while paused, so the jump must be shown here.
    show();
  });
  pageLife(container).frames((seconds) => {
    if (!isPlaying) return;
    // The cap makes at land exactly on the clip's length, which the === below depends on. A step
    // from 9.99 to 10.01 in a clip of 10 seconds becomes 10, and the last picture is still drawn
    // after playing stops.
    at = Math.min(clip.seconds, at + seconds);
    if (at === clip.seconds) play(false, toggle);
    show();
  });
}

function attachPlaymoorEvents(shownIn: WindowRecord, container: HTMLElement, again: () => void): void {
  // The address stays the same when a clip is chosen, so the page is redrawn in place through
  // again.
  onPress(container, '.btn-playmoor-select-video', ({ dataset }) => {
    activeVideo = dataset.src ?? activeVideo;
    window.soundSys?.playClick();
    again();
  });
  onPress(container, '.btn-playmoor-play-direct', ({ dataset }) => {
    // Set before navigating, because the video tab reads it while it is being drawn.
    activeVideo = dataset.src ?? activeVideo;
    window.soundSys?.playClick();
    window.appVoyant?.navigate(shownIn, `${baseUrl}/?tab=video`);
  });
  onPress(container, '[data-playmoor-game]', ({ dataset }) => takeStoreRoad(dataset.playmoorGame ?? ''));
  playFilm(container);
}

export const playmoorSite: Site = {
  baseUrl,
  renderSite: renderPlaymoor,
  // The handler names playmoorSite inside its own definition; that works because it runs only
  // after the constant is set.
  attachEvents: (shownIn, container, browser) =>
    attachPlaymoorEvents(shownIn, container, () => showAgain(playmoorSite, { window: shownIn, container, browser })),
  getPageTitle: (address) => titleOfPage('playmoor', playmoorPages, address),
  pagesToSearch: () => playmoorPages,
};
