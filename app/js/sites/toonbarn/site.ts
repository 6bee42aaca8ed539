/*
 * Builds the pages of the cartoon site as HTML strings, then brings them to life. `renderSite`
 * picks a body by path, and `attachEvents` afterwards paints the canvases in it, starts the player
 * and listens for presses. The two halves meet only through data attributes such as
 * `data-episode`, `data-thumb` and `data-say`, so a name changed in one must change in the other.
 * Guestbook entries live in local storage, while the notice and the last shown window are kept on
 * the one site object between renderings.
 */
import './toonbarn.css';
import { answersToNewest } from '#kits/sites/answers.ts';
import { useOnDesktop } from '#kits/sites/desktop-look.ts';
import { askFor, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { writeStored } from '#lib/stored.ts';
import { playNote } from '#lib/voice.ts';
import { webGif } from '#shell/icons.ts';
import type { ToonbarnNeighbour } from '#shell/neighbours/toonbarn.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { barnAnswers } from './answers.ts';
import { drawFrame, wrap } from './art/draw-frame.ts';
import { type CastId, cast, isCastId } from './cast.ts';
import { episodes, wallpapers } from './episodes.ts';
import type { Episode } from './frames.ts';
import { type Entry, firstEntries, siteDay } from './guests.ts';
import { neighbours } from './neighbours.ts';
import { Player } from './player.ts';

const newest = episodes.at(-1) as Episode;
const findEpisode = (id: string | undefined): Episode | undefined => episodes.find((episode) => episode.id === id);

/** The same pictures without what is said in them. */
const wordless = (episode: Episode): Episode => ({
  ...episode,
  frames: episode.frames.map((frame) => ({ ...frame, text: '' })),
});

const tabs = [
  ['/', 'Мультики'],
  ['/heroes', 'Герои'],
  ['/wallpapers', 'Обои и звуки'],
  ['/guestbook', 'Гостевая'],
] as const;

/**
 * Also serves as the voice of `Player`, which calls `speakLine` and `playBeepTone` on it.
 */
export class ToonbarnSite implements Site, ToonbarnNeighbour {
  readonly baseUrl = siteAddress('toonbarn');
  readonly guestbookKey = 'orvane_toonbarn_guestbook_v2';
  readonly olderGuestbookKey = 'orvane_toonbarn_guestbook_v1';
  /**
   * Follows the player: `attachPlayer` sets it whenever a page with a film is attached.
   */
  currentEpisode = 'modem';
  audio: AudioContext | undefined;
  /**
   * A message for one showing: the wallpaper button sets it, and the next `renderWallpapers`
   * prints it and empties it.
   */
  private notice = '';
  private shown: Shown = {};

  constructor() {
    window.speechSynthesis?.getVoices(); // The first call only sends for them.
  }

  getCast = (): typeof cast => cast;
  wrap = wrap;

  // ── Voices ──

  /** Answers whether a voice says it; where there is none, a beep stands in. */
  speakLine(who: string, text: string): boolean {
    // A name outside the cast gets the voice of `pufka` instead of failing.
    const member = cast[isCastId(who) ? who : 'pufka'];
    try {
      const synthesis = window.speechSynthesis;
      const voices = synthesis.getVoices();
      // Thrown to reach the `catch` below, so that an empty voice list and a browser without
      // speech both end in the same beep and `false`.
      if (voices.length === 0) throw new Error('This machine has no voices');
      // Drops what is still being said; otherwise the new line would wait in the queue behind it.
      synthesis.cancel();
      const utterance = new SpeechSynthesisUtterance(text);
      utterance.lang = 'ru-RU';
      utterance.pitch = member.pitch;
      utterance.rate = member.rate;
      const { soundSys } = window;
      // When muted the line is still spoken at volume 0 and the answer is still `true`, so no beep
      // takes its place.
      if (soundSys) utterance.volume = soundSys.muted ? 0 : soundSys.masterVolume;
      // Lower case first, because a language tag may come as `RU-ru`. With no Russian voice the
      // browser chooses one by `lang`.
      const russian = voices.find(({ lang }) => lang.toLowerCase().startsWith('ru'));
      if (russian) utterance.voice = russian;
      synthesis.speak(utterance);
      return true;
    } catch {
      this.playBeepTone(member.tone, 0.25);
      return false;
    }
  }

  playBeepTone(frequency: number, seconds = 0.15): void {
    try {
      // Made at the first beep and shared by all later ones. Browsers may hold a context suspended
      // until the user has acted, hence the `resume` each time.
      this.audio ??= new AudioContext();
      void this.audio.resume();
    } catch (error) {
      console.warn('The cartoons are silent', error);
      return;
    }
    // The tone fades from 0.05 to 0.001 over `seconds` and is held 0.05 longer, so the default of
    // 0.15 gives a note of 0.2 seconds.
    playNote(this.audio.destination, this.audio.currentTime, {
      wave: 'triangle',
      pitch: frequency,
      level: [
        [0, 0.05],
        [seconds, 0.001],
      ],
      length: seconds + 0.05,
    });
  }

  // ── Wallpapers ──

  wallpaperData(id: string): string {
    // The empty string is the answer for an unknown id, a missing episode or a canvas without a 2D
    // context, and `setWallpaper` takes it as a refusal.
    const wallpaper = wallpapers.find((each) => each.id === id);
    const episode = findEpisode(wallpaper?.ep);
    if (!wallpaper || !episode) return '';
    const canvas = document.createElement('canvas');
    canvas.width = 640;
    canvas.height = 480;
    drawFrame(canvas, wordless(episode), wallpaper.frame);
    const context = canvas.getContext('2d');
    if (!context) return '';
    context.font = 'bold 22px Arial, "Liberation Sans", sans-serif';
    context.textAlign = 'right';
    context.fillStyle = '#000';
    // With right alignment 624 is where the text ends, 16 pixels short of the edge of a picture
    // 640 wide.
    context.fillText(siteHosts.toonbarn, 624, 466);
    return canvas.toDataURL('image/png');
  }

  setWallpaper(id: string): boolean {
    const wallpaper = this.wallpaperData(id);
    return wallpaper !== '' && useOnDesktop({ wallpaper, wallpaperMode: 'center' });
  }

  // ── Guestbook ──

  private userEntries(): Entry[] {
    // The older key counts only while the newer one yields nothing. An empty list under the newer
    // key still wins, so old entries don't come back.
    const list = readOlder(this.guestbookKey) ?? readOlder(this.olderGuestbookKey);
    // Storage can hold any JSON, so a value that isn't a list becomes an empty one and items that
    // aren't objects are dropped.
    return Array.isArray(list) ? list.filter((entry) => entry && typeof entry === 'object') : [];
  }

  guestbook = (): Entry[] => [...this.userEntries(), ...firstEntries];

  addGuestbookEntry(name: string, text: string): Entry[] {
    // A nameless visitor gets the substitute name and a long name is cut to 30 characters, but a
    // blank text yields no entry at all.
    const rules = { name: { limit: 30, instead: 'Аноним' }, text: { limit: 500, required: true } };
    const entry = takeEntry({ name, text }, rules);
    const entries = this.userEntries();
    if (entry) entries.unshift({ name: entry.name, date: siteDay, text: entry.text });
    // Newest entries stand first, so the cut drops the oldest. The write happens even without a
    // new entry, which carries a list found under the older key over to the newer one.
    writeStored(this.guestbookKey, entries.slice(0, 60));
    return [...entries, ...firstEntries];
  }

  // ── Pages ──

  private link = (path: string, text: string): string => `<a data-url="${this.baseUrl}${path}">${text}</a>`;

  pagesToSearch(): SitePage[] {
    return episodes.map(({ id, title, frames }) => ({
      path: `/ep?id=${id}`,
      title: `«${title}» — Toonbarn`,
      text: frames.map(({ text }) => text).join(' '),
    }));
  }

  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    const title = path === '/ep' ? findEpisode(parameters.id)?.title : tabs.find(([to]) => to === path)?.[1];
    return `Toonbarn: ${title ?? 'такой серии нет'}`;
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    // Functions rather than finished strings, so only the chosen page is rendered. That matters
    // for the wallpapers, whose rendering uses up the notice.
    const bodies: Record<string, () => string> = {
      '/ep': () => this.renderEpisode(parameters.id ?? ''),
      '/heroes': () => this.renderHeroes(),
      '/wallpapers': () => this.renderWallpapers(),
      '/guestbook': () => this.renderGuestbook(),
    };
    const links = tabs.map(
      ([to, title]) => `<span${to === path ? ' class="is-chosen"' : ''}>${this.link(to, title)}</span>`,
    );
    return (
      `<div class="toonbarn"><header><h1>TOONBARN</h1><p>сарай, в котором рисуют</p></header><nav>${links.join('')}</nav>` +
      `<main>${(bodies[path] ?? (() => this.renderHome()))()}</main><footer>© 1998 Toonbarn. Ни один начальник при съёмках не пострадал. Один ` +
      'даже поиграл.</footer></div>'
    );
  }

  renderStrip(active: string): string {
    // The cell marked `is-active` is the one `attachEvents` scrolls to, and each empty canvas is
    // filled by `paint` through its `data-thumb`.
    const cells = episodes.map(
      ({ id, num, title, date, duration }) =>
        `<td${id === active ? ' class="is-active"' : ''}><a data-url="${this.baseUrl}/ep?id=${id}"><canvas width="128" height="72" ` +
        `data-thumb="${id}"></canvas></a>${this.link(`/ep?id=${id}`, `${num}. ${title}`)}<small>${date}, ${duration}</small></td>`,
    );
    return `<div class="toonbarn-strip"><table><tr>${cells.join('')}</tr></table></div>`;
  }

  private renderPlayer({ id, frames }: Episode): string {
    // One hole for each picture. Its index is what a press hands to `player.show`, and what the
    // player compares when it marks the holes gone by.
    const holes = frames.map((_, index) => `<i data-frame="${index}"></i>`);
    return (
      `<div class="toonbarn-player" data-episode="${id}"><canvas class="is-film" width="640" height="360"></canvas><div class="toonbarn-film">${holes.join('')}</div>` +
      '<button type="button" class="toonbarn-btn-play">► Смотреть</button></div>'
    );
  }

  renderHome(): string {
    // The visitor's own entries lead the list, so fresh words show up here at once. They are typed
    // by hand and therefore escaped, name and text alike.
    const words = this.guestbook()
      .slice(0, 3)
      .map(({ name, text }) => `<p><b>${escape(name)}:</b> ${escape(text)}</p>`);
    return (
      `<p class="toonbarn-new">${webGif('new')} <b>Новая серия!</b> «${newest.title}», ${newest.date}</p>${this.renderPlayer(newest)}` +
      `<h2>Все серии</h2>${this.renderStrip(newest.id)}<h2>Пишут в гостевую</h2>${words.join('')}<p>${this.link('/guestbook', 'Вся гостевая книга')}</p>${neighbours}`
    );
  }

  renderEpisode(id: string): string {
    const episode = findEpisode(id);
    if (!episode) return `<p>Такой серии нет. ${this.link('/', 'Смотреть последнюю')}</p>`;
    return (
      `<p class="toonbarn-new"><b>${episode.num}. «${episode.title}»</b>, ${episode.date}</p>${this.renderPlayer(episode)}` +
      `<h2>Другие серии</h2>${this.renderStrip(id)}`
    );
  }

  renderHeroes(): string {
    const cards = Object.entries(cast).map(
      ([id, { name, about }]) =>
        `<div class="toonbarn-hero"><canvas width="200" height="190" data-hero="${id}"></canvas><div><h2>${name}</h2><p>${about}</p>` +
        `<button type="button" data-say="${id}">Скажи что-нибудь</button></div></div>`,
    );
    return cards.join('');
  }

  renderWallpapers(): string {
    const cards = wallpapers.map(
      ({ id, title }) =>
        `<div><canvas width="200" height="150" data-wallpaper="${id}"></canvas><b>${title}</b>` +
        `<button type="button" data-hang="${id}">На рабочий стол</button></div>`,
    );
    const lines = Object.entries(cast).map(
      ([id, { name, line }]) => `<p><button type="button" data-say="${id}">►</button> <b>${name}:</b> «${line}»</p>`,
    );
    const notice = this.notice && `<p class="toonbarn-new" role="status">${this.notice}</p>`;
    // Emptied after it has been copied into `notice`, so the message doesn't return on the next
    // visit.
    this.notice = '';
    return (
      `${notice}<h2>Обои</h2><p>Размер 640 на 480. По краям останется ваш цвет, мы туда не лезем.</p><div class="toonbarn-papers">${cards.join('')}</div>` +
      `<h2>Звуки</h2><p>Включать, когда мимо идёт кто-нибудь серьёзный.</p>${lines.join('')}`
    );
  }

  renderGuestbook(): string {
    const own = this.userEntries().map(({ text }) => String(text));
    // Answers are matched by position. Both `own` and `guestbook()` begin with the stored entries
    // in the same order, so `said[0]` belongs to the newest one; anything put ahead of them in one
    // list alone would shift the answers.
    const said = answersToNewest(own, barnAnswers);
    const entries = this.guestbook().map(({ name, date, text }, index) => {
      const answer = said[index];
      return (
        `<div class="toonbarn-entry"><b>${escape(name)}</b> <small>${escape(date)}</small><br>${escape(text)}` +
        `${answer ? `<br><b>${answer.author}:</b> ${answer.text}` : ''}</div>`
      );
    });
    return (
      '<h2>Гостевая</h2><form class="toonbarn-book"><label>Имя <input name="name" maxlength="30"></label><label>Текст <textarea name="text" rows="3" ' +
      `maxlength="500"></textarea></label><button>Нарисоваться</button></form>${entries.join('')}`
    );
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Kept for the press handlers, which hand it to `showAgain` to render the page anew.
    this.shown = { window: shownIn, container, browser };
    // A canvas written as HTML arrives blank, so its picture has to be drawn once it stands in the
    // page.
    this.paint(container);
    this.attachPlayer(container);
    const strip = container.querySelector('.toonbarn-strip');
    const active = strip?.querySelector<HTMLElement>('.is-active');
    // Leaves 250 pixels of earlier episodes in view: a cell at 900 scrolls the strip to 650. A
    // negative result is taken by the browser as 0.
    if (strip && active) strip.scrollLeft = active.offsetLeft - 250;
    onPress(container, '[data-say]', ({ dataset }) => {
      const who = (dataset.say ?? 'pufka') as CastId;
      this.speakLine(who, cast[who].line);
    });
    onPress(container, '[data-hang]', ({ dataset }) => {
      // Set before `showAgain`, since the message is read while the page is being rendered.
      this.notice = this.setWallpaper(dataset.hang ?? '')
        ? 'Готово! Сверните окна: они вам машут.'
        : 'Обои не встали: на диске нет места.';
      showAgain(this, this.shown);
    });
    container.querySelector('.toonbarn-book')?.addEventListener('submit', () => {
      const text = fieldText(container, '[name=text]') ?? '';
      const before = localStorage.getItem(this.guestbookKey);
      if (text.trim()) this.addGuestbookEntry(fieldText(container, '[name=name]') ?? '', text);
      // Compares the stored string instead of trusting the call: a blank text or a write that
      // didn't take leaves it unchanged, and then the visitor is asked for the text and the page
      // stays as it is.
      if (localStorage.getItem(this.guestbookKey) === before) {
        askFor(container, '[name=text]');
        return;
      }
      window.soundSys?.playDing();
      showAgain(this, this.shown);
    });
  }

  private paint(container: HTMLElement): void {
    for (const canvas of container.querySelectorAll<HTMLCanvasElement>('[data-thumb]')) {
      const episode = findEpisode(canvas.dataset.thumb);
      // A picture a little past the middle stands for the episode: of 10 pictures the one at index
      // 6, of 4 the one at index 2.
      if (episode) drawFrame(canvas, wordless(episode), Math.floor(episode.frames.length * 0.6));
    }
    for (const canvas of container.querySelectorAll<HTMLCanvasElement>('[data-wallpaper]')) {
      const wallpaper = wallpapers.find(({ id }) => id === canvas.dataset.wallpaper);
      const episode = findEpisode(wallpaper?.ep);
      if (wallpaper && episode) drawFrame(canvas, wordless(episode), wallpaper.frame);
    }
    for (const canvas of container.querySelectorAll<HTMLCanvasElement>('[data-hero]')) {
      const who = canvas.dataset.hero as CastId;
      // 240 is the middle of a stage 480 wide, so the figure stands in the centre of the picture.
      const portrait = { bg: 'street', props: [], chars: [{ who, pose: 'wave', x: 240 }], text: '' } as const;
      const whole = document.createElement('canvas'); // The middle of the stage, from close by.
      whole.width = 560;
      whole.height = 250;
      // Borrows the other fields of the newest episode only to have a complete one; the single
      // portrait replaces its pictures.
      drawFrame(whole, { ...newest, frames: [portrait] }, 0);
      // Cuts 200 by 190 out of the large picture without scaling. Columns 180 to 380 lie evenly
      // around 280, the middle of 560.
      canvas.getContext('2d')?.drawImage(whole, 180, 50, 200, 190, 0, 0, 200, 190);
    }
  }

  private attachPlayer(container: HTMLElement): void {
    const root = container.querySelector<HTMLElement>('.toonbarn-player');
    const episode = findEpisode(root?.dataset.episode);
    // Pages such as the heroes or the guestbook have no player, and there this leaves
    // `currentEpisode` as it was.
    if (!root || !episode) return;
    this.currentEpisode = episode.id;
    // Bound to the life of the page, so the timers and the speech stop when the page goes.
    const player = new Player(root, episode, this, pageLife(container));
    onPress(root, '.toonbarn-btn-play, canvas', () => player.toggle());
    // Works in a paused film too: the picture changes and the film stays paused.
    onPress(root, '[data-frame]', ({ dataset }) => player.show(Number(dataset.frame)));
  }
}

/**
 * The single instance, so the audio context and `currentEpisode` outlast any one page.
 */
export const toonbarnSite = new ToonbarnSite();
