/*
 * Builds the pages of a site of music clips that are drawn live instead of being played from video
 * files, and ties each clip page to a player. Drawing and wiring are two steps: renderSite returns
 * markup and remembers the address, then attachEvents reads that address back, loads the clip's
 * film and music, and starts a PoligonPlayer on the markup. The site object is one shared
 * instance, so it holds one current player at a time and drops it before wiring the next page. It
 * also hands itself to the player as the keeper of the sound settings.
 */
import './poligon.css';
import '#kits/films/p3d.ts';
import { clips as allClips } from '#kits/films/catalogue.ts';
import type { Clip } from '#kits/films/clip.ts';
import { filmTime } from '#kits/films/film-player.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { notFoundPage } from '#kits/sites/not-found.ts';
import { escape } from '#lib/escape.ts';
import type { ScoreReader } from '#lib/music/score.ts';
import { writeStored } from '#lib/stored.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife } from '#shell/sites/showing.ts';
import { i18n } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { neighbours } from './neighbours.ts';
import { PoligonPlayer, type SoundSettings } from './player.ts';
import { say } from './wording.ts';

/**
 * The English fields are spread last, so they replace Russian ones of the same name. `english`
 * itself is put back because wordsOf still reads it. Its `locations` are bare names that the
 * spread would leave in place of the place objects, so the last property rebuilds those; a place
 * beyond the end of the English list keeps its own name.
 */
const englishClips = allClips.map(({ english, locations, ...clip }) => ({
  ...clip,
  ...english,
  english,
  locations: locations.map((place, index) => ({ ...place, name: english.locations[index] ?? place.name })),
}));
const named = ({ band, title }: Clip) => say(`${band}, «${title}»`, `${band}, “${title}”`);
const heading = ({ band, title }: Clip) => say(`${band}: «${title}»`, `${band}: “${title}”`);
/** In both languages: one looks for what one has heard of. */
const wordsOf = ({ band, title, about, credits, locations, english }: Clip) =>
  [band, title, about, credits, ...locations.map(({ name }) => name), ...Object.values(english).flat()].join('\n');

/**
 * Stills are numbered from 1: the front page shows 1 to 3, and number 1 is also the poster of the
 * clip page.
 */
const still = (clip: Clip, number: number) => `content/poligon/${clip.id}-${number}.jpg`;

export class PoligonSite implements Site {
  /**
   * Shared by loadSound and saveSound; under another key the volume a visitor has saved would no
   * longer be found.
   */
  readonly storeKey = 'orvane_poligon_sound';
  readonly baseUrl = siteAddress('poligon');
  /**
   * Set by renderSite for attachEvents, which is given no address of its own.
   */
  lastUrl = '';
  /**
   * Stays null until a film has arrived while its page is still shown.
   */
  player: PoligonPlayer | null = null;
  private readonly hits = new HitCounter({ key: 'orvane_poligon_hits_v1', start: 40961, counts: 'load' });

  /** In the language of the machine. */
  clips = (): readonly Clip[] => (i18n.getLanguage() === 'en' ? englishClips : allClips);

  /** The id of the clip that an address shows; none for the front page. */
  parseUrl(address: string): string | null {
    // The whole path must match: /clip/abc-1 gives abc-1, while /clip/ and /clip/a/b give null.
    // Whether such a clip exists is left to clipAt.
    return /^\/clip\/([\w-]+)$/.exec(readAddress(address).path)?.[1] ?? null;
  }

  /**
   * Looks in the list of the current language, so the clip comes with texts ready to show. An
   * unknown id, like the null of the front page, gives undefined.
   */
  private clipAt(address: string): Clip | undefined {
    const id = this.parseUrl(address);
    return this.clips().find((clip) => clip.id === id);
  }

  /**
   * Title and description follow the machine's language, but the searched text is taken from
   * allClips, where the Russian fields are intact and wordsOf adds the English ones. An entry of
   * englishClips has lost the Russian values that its English ones replaced. The lookup by id
   * succeeds because both lists are made from allClips.
   */
  pagesToSearch(): SitePage[] {
    return this.clips().map((clip) => ({
      path: `/clip/${clip.id}`,
      title: named(clip),
      about: clip.about,
      text: wordsOf(allClips.find(({ id }) => id === clip.id)!),
    }));
  }

  getPageTitle(address: string): string {
    const clip = this.clipAt(address);
    const site = say('Полигон', 'Poligon');
    return clip ? `${named(clip)} — ${site}` : `${site}: ${say('клипы из треугольников', 'clips made of triangles')}`;
  }

  // ── Pages ──

  renderSite(address: string): string {
    // Must be set before attachEvents runs. It is set for unknown addresses too, where
    // attachEvents then finds no clip and stops.
    this.lastUrl = address;
    const clip = this.clipAt(address);
    const { path } = readAddress(address);
    // Without a known clip only the exact path "/" is the front page; /clip/ with an unknown id is
    // not found.
    if (!clip && path !== '/')
      return notFoundPage({ path, host: `www.${siteHosts.poligon}`, home: this.link('/', say('Полигон', 'Poligon')) });
    return `<div class="poligon">
      <header class="pg-head">
        <a class="pg-logo" data-url="${this.baseUrl}/">${logo}<span><b>${say('ПОЛИГОН', 'POLIGON')}</b><small>${say('клипы из одних треугольников', 'clips made of nothing but triangles')}</small></span></a>
      </header>
      ${clip ? this.renderClip(clip) : this.renderHome()}
      <footer class="pg-foot">${say('Все клипы нарисованы вашим компьютером. Спасибо ему.', 'All clips were drawn by your computer. Please thank it.')}
        <span class="pg-hits">${say('Зрителей', 'Viewers')}: ${counterDigits(this.hits.show())}</span></footer>
    </div>`;
  }

  /**
   * Escapes the text itself, so callers pass plain text, while the path goes in as it is.
   */
  private link = (path: string, text: string) => `<a data-url="${this.baseUrl}${path}">${escape(text)}</a>`;

  private renderHome(): string {
    const cards = this.clips().map(
      (clip) => `<article class="pg-card">
        <div class="pg-strip" data-url="${this.baseUrl}/clip/${clip.id}">
          ${[1, 2, 3].map((number) => `<img src="${still(clip, number)}" alt="" width="208" height="117">`).join('')}
        </div>
        <h2>${this.link(`/clip/${clip.id}`, heading(clip))} <small>${filmTime(clip.duration)}</small></h2>
        <p>${escape(clip.about)}</p>
      </article>`,
    );
    return `<p class="pg-lead">${say(
      'Здесь нет ни одного видеофайла. Каждый клип собирается из треугольников, пока вы его смотрите, поэтому картинка помещается на дискету, а перемотка не врёт.',
      'There is not one video file here. Each clip is put together from triangles while you watch, so that the picture fits on a floppy disk and winding back tells the truth. They sing in Russian.',
    )}</p>${cards.join('')}${neighbours()}`;
  }

  /**
   * What the player is given lies inside .pg-root. The lyrics block lies outside it and starts
   * hidden; showLyrics reaches it through the container. The big button starts hidden and the
   * loading note visible, since the film is not there yet.
   */
  private renderClip(clip: Clip): string {
    const locations = clip.locations.map(
      ({ id, name, at }) =>
        `<button type="button" class="pg-location" data-location="${escape(id)}" title="${filmTime(at)}">${escape(name)}</button>`,
    );
    // Comparing by identity works because clipAt took the clip from the same fixed array that
    // clips() returns here. If clips() built new objects on each call, the clip would be listed
    // among the others.
    const others = this.clips().filter((each) => each !== clip);
    const watch = say('Смотреть', 'Watch');
    const whole = say('Во весь экран', 'Full screen');
    return `<h1>${escape(heading(clip))}</h1>
      <div class="pg-root">
        <div class="pg-screen">
          <div class="pg-viewport" tabindex="0">
            <canvas class="pg-canvas" width="512" height="288"></canvas>
            <img class="pg-poster" src="${still(clip, 1)}" alt="">
            <button type="button" class="pg-big" hidden>► ${watch}</button>
            <p class="pg-loading">${say('Клип загружается…', 'The clip is loading…')}</p>
          </div>
          <p class="pg-words" aria-hidden="true"></p>
          <div class="pg-bar">
            <button type="button" class="pg-play" aria-label="${watch}">►</button>
            <div class="pg-timeline" role="slider" tabindex="0" aria-label="${say('Время', 'Time')}" aria-valuemin="0"
              aria-valuemax="${Math.round(clip.duration)}"><i class="pg-cursor"></i></div>
            <span class="pg-time">0:00 / ${filmTime(clip.duration)}</span>
            <button type="button" class="pg-mute"></button>
            <div class="pg-volume" role="slider" tabindex="0" aria-label="${say('Громкость', 'Volume')}" aria-valuemin="0" aria-valuemax="100"></div>
            <button type="button" class="pg-whole" title="${whole} (F)" aria-label="${whole}"></button>
            <span class="pg-rate" title="${say('Кадров в секунду', 'Frames a second')}"><span class="pg-fps">0</span> ${say('к/с', 'fps')}</span>
          </div>
        </div>
        <div class="pg-locations"><b>${say('Места съёмок', 'Where it was filmed')}</b>${locations.join('')}</div>
      </div>
      <p>${escape(clip.about)}</p>
      <p class="pg-credits">${escape(clip.credits)}</p>
      <details class="pg-lyrics" hidden><summary>${say('Слова песни', 'The words, in Russian')}</summary><ol></ol></details>
      ${others.length ? `<p class="pg-more">${say('Ещё', 'More')}: ${others.map((each) => this.link(`/clip/${each.id}`, named(each))).join(' · ')}</p>` : ''}`;
  }

  // ── The player ──

  attachEvents(_window: WindowRecord, container: HTMLElement): void {
    // A player may be destroyed twice, here and at the end of its page's life, so its destroy has
    // to bear a second call.
    this.player?.destroy();
    this.player = null;
    const root = container.querySelector<HTMLElement>('.pg-root');
    // Before anything has been drawn lastUrl is empty, and the base address, which names no clip,
    // stands in.
    const clip = this.clipAt(this.lastUrl || this.baseUrl);
    if (!clip || !root?.querySelector('.pg-viewport')) return;
    // Taken before loading starts, so that it belongs to this showing of the page and can tell the
    // callback whether that has ended.
    const life = pageLife(container);
    // The second argument of `then` handles only a failed load. An error thrown while the player
    // is being built does not end up as the message about loading.
    clip.load().then(
      ({ film, music }) => {
        if (life.ended || !root.isConnected) return; // The page was left meanwhile.
        const player = new PoligonPlayer(root, clip, film, this);
        this.player = player;
        life.onEnd(() => player.destroy());
        // The message about loading is painted before the film holds up the page.
        requestAnimationFrame(() => setTimeout(() => this.open(player, container, music)));
      },
      (error) => {
        console.warn(error);
        const note = root.querySelector('.pg-loading');
        if (note)
          note.textContent = say(
            'Клип не загрузился. Обновите страницу, чтобы попробовать ещё раз.',
            'The clip did not load. Refresh the page to try again.',
          );
      },
    );
  }

  /**
   * Runs a frame and a timer after the player was made. A player that is already broken is not
   * started, and its lyrics stay hidden. wordsAt is set before start, so the words can be asked
   * for from the beginning; a time without a line gives an empty string.
   */
  private open(player: PoligonPlayer, container: HTMLElement, music?: ScoreReader): void {
    if (player.state === 'broken') return;
    if (music) player.wordsAt = (time) => music.lineAt(time)?.text ?? '';
    player.start();
    if (music) showLyrics(container, music, player);
  }

  // ── Sound settings ──

  loadSound(): SoundSettings {
    // A missing key is read as an empty object, Object() makes even a stored null fit for
    // destructuring, and bad JSON or refused storage ends in the catch. Each way leads to the
    // defaults.
    try {
      const { volume, muted } = Object(JSON.parse(localStorage.getItem(this.storeKey) ?? '{}'));
      // The two settings are judged separately: a stored volume of 5 with muted true gives 0.8,
      // still muted.
      const isVolume = typeof volume === 'number' && volume >= 0 && volume <= 1;
      return { volume: isVolume ? volume : 0.8, muted: muted === true };
    } catch {
      return { volume: 0.8, muted: false };
    }
  }

  saveSound({ volume, muted }: SoundSettings): void {
    writeStored(this.storeKey, { volume, muted });
  }
}

/** The words of the song; a line leads to where it is sung. */
function showLyrics(container: HTMLElement, music: ScoreReader, player: PoligonPlayer): void {
  const lyrics = container.querySelector<HTMLElement>('.pg-lyrics');
  const list = lyrics?.querySelector('ol');
  if (!lyrics || !list) return;
  let last = '';
  for (const line of music.lines) {
    // Compares with the line just before, so a chorus that returns later is listed again: A, A, B,
    // A becomes A, B, A.
    if (line.text === last) continue; // Two who sing the same.
    last = line.text;
    const item = document.createElement('li');
    const button = Object.assign(document.createElement('button'), { type: 'button', textContent: line.text });
    // Starts 0.3 early so that the beginning of the line is not cut off, but not before zero: a
    // line at 12 plays from 11.7, one at 0.1 from 0.
    button.addEventListener('click', () => player.playFrom(Math.max(0, line.at - 0.3)));
    item.append(button);
    list.append(item);
  }
  // Shown only once it is filled; a clip without music never gets here and keeps the block hidden.
  lyrics.hidden = false;
}

/**
 * Defined below the class that uses it, which works because renderSite runs only after the module
 * has been evaluated.
 */
const logo = `<svg viewBox="0 0 48 42" width="38" height="33" aria-hidden="true">
  <path fill="#ff8a1e" d="M24 0 0 42h24z"/><path fill="#ffc23c" d="M24 0l24 42H24z"/><path fill="#b8480c" d="M12 21h24L24 42z"/>
</svg>`;

export const poligonSite = new PoligonSite();
// Makes the class reachable as window.PoligonPlayer for code outside the modules.
Object.assign(window, { PoligonPlayer });
