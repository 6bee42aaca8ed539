/*
 * Renders the home page of the music player and connects its buttons to the player's own window
 * object, `window.appTunebarrel`. The page keeps no state: which tracks are queued and which skins
 * are installed is asked of the player at each rendering. A button therefore changes the player
 * first and then calls `showAgain`, which brings the labels up to date. The player may be absent,
 * and the page still renders then, with an empty queue and no skins.
 */
import './tunebarrel.css';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import type { TunebarrelTrack } from '#shell/neighbours/tunebarrel.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { showAgain } from '#shell/sites/showing.ts';
import { webRing } from '#shell/sites/web-ring.ts';

const baseUrl = siteAddress('tunebarrel');

interface ArchiveTrack extends TunebarrelTrack {
  artist: string;
  info: string;
}

/**
 * `src` doubles as the key of a track: the button carries it, the press handler looks the track up
 * by it, and the queue is compared with it. Two tracks with the same `src` could not be told
 * apart.
 */
const archiveTracks: readonly ArchiveTrack[] = [
  {
    artist: 'Orrin Tabbet',
    title: 'Tillrattle',
    src: 'content/music/Tillrattle.mp3',
    info: 'MP3, 128 кбит/с, 3:48',
  },
  { artist: 'Brasswick', title: 'Tunebarrel Intro', src: 'content/music/Intro.mp3', info: 'MP3, 128 кбит/с, 0:05' },
  {
    artist: 'Quorvex',
    title: 'Утро в порту',
    src: '[Standard MIDI File: ORVANE98\\HARBOUR.MID]',
    info: 'MIDI, играет ваша звуковая карта, 31 КБ',
  },
  {
    artist: 'Quorvex',
    title: 'Ночная дефрагментация',
    src: '[Standard MIDI File: ORVANE98\\NIGHTJOB.MID]',
    info: 'MIDI, играет ваша звуковая карта, 24 КБ',
  },
];

function renderTunebarrelTracks(): string {
  // Without a player the queue counts as empty, so each button stays enabled.
  const queued = window.appTunebarrel?.playlist ?? [];
  return archiveTracks
    .map(({ artist, title, src, info }) => {
      // Compared by `src` alone, so a track that was queued from elsewhere under the same source
      // is also shown as present.
      const isQueued = queued.some((track) => track.src === src);
      return (
        `<div class="tbs-track"><div class="tbs-track-text"><div class="tbs-track-title">${escape(artist)} — ` +
        `${escape(title)}</div><div class="tbs-track-info">${escape(info)}</div></div>` +
        `<button type="button" data-tbs="add-track" data-src="${escape(src)}"${isQueued ? ' disabled' : ''}>` +
        `${isQueued ? 'В плейлисте' : 'В плейлист'}</button></div>`
      );
    })
    .join('');
}

function skinRows(): string {
  const { appTunebarrel } = window;
  // The method itself may be missing as well as the player. Either way no skin counts as installed
  // and the label offers a download.
  const installed = appTunebarrel?.getInstalledSkinIds?.() ?? [];
  const rows = (appTunebarrel?.skins ?? []).map(({ id, name, author }) => {
    const label = installed.includes(id) ? 'Надеть' : 'Скачать и надеть';
    return (
      `<div class="tbs-track"><div class="tbs-track-text"><div class="tbs-track-title">${escape(name)}</div>` +
      `<div class="tbs-track-info">${escape(author)}</div></div>` +
      `<button type="button" data-tbs="skin" data-skin="${escape(id)}">${label}</button></div>`
    );
  });
  // No skins means no heading either, so the page shows no empty section.
  return rows.length > 0 ? `<h2>Обложки</h2>${rows.join('')}` : '';
}

/**
 * These strings go into the page as HTML without escaping, so a `<` or `&` added here has to be
 * written as an entity.
 */
const questions: readonly [question: string, answer: string][] = [
  [
    'Чем 128 кбит/с отличаются от 320?',
    'Двумя с половиной часами загрузки. Тарелки звучат чуть деревяннее, зато песня приходит в тот же день, что и желание её послушать.',
  ],
  [
    'Почему плеер играет быстрее, когда я печатаю?',
    'Не быстрее, а с заиканием. Процессор один, а вас двое: вы и барабанщик.',
  ],
  [
    'Эквалайзер: что куда двигать?',
    'Рок: улыбкой. Рэп: левые вверх. Классика: ничего не трогать и отойти на шаг. Соседи: всё вниз.',
  ],
  ['Законно ли слушать MP3?', 'Слушать да. Подпевать по обстоятельствам.'],
];

function renderTunebarrel(): string {
  return (
    '<div class="tunebarrel-site ring-site"><div class="tbs-head"><b>TUNEBARREL</b><span>98 PRO</span>' +
    `<i class="tbs-lights">${'<i></i>'.repeat(22)}</i></div>` +
    '<marquee scrollamount="3">*** Вышла сборка 2.04: плеер больше не перематывает кассету, оставшуюся в магнитофоне *** ' +
    'Радио «Бочка» в эфире с 19:00 до прихода родителей ***</marquee>' +
    '<div class="tbs-columns"><div><h2>Архив музыки</h2><div class="tbs-tracks">' +
    `${renderTunebarrelTracks()}</div>${skinRows()}` +
    '<p><button type="button" data-tbs="open">► Открыть плеер</button></p></div>' +
    `<div><h2>${webGif('question')} Спрашивали</h2>${questions
      .map(([question, answer]) => `<p><b>${question}</b><br>${answer}</p>`)
      .join('')}</div></div>` +
    `<p class="tbs-foot">© 1997-1998 Brasswick. Бочка не протекает.</p>${webRing(baseUrl)}</div>`
  );
}

export const tunebarrelSite: Site = {
  baseUrl,
  renderSite: renderTunebarrel,
  attachEvents(shownIn, container, browser) {
    const again = () => showAgain(tunebarrelSite, { window: shownIn, container, browser });
    // Looked up once when the page is attached; a player that appears later is seen only after the
    // page is shown again.
    const { appTunebarrel } = window;
    onPress(container, '[data-tbs=add-track]', ({ dataset }) => {
      const track = archiveTracks.find(({ src }) => src === dataset.src);
      // With no track or no player the press does nothing, and no sound claims otherwise.
      if (!track || !appTunebarrel?.addTrack) return;
      appTunebarrel.addTrack({ title: track.title, artist: track.artist, src: track.src });
      window.soundSys?.playDing();
      // Shows the page again so that the button of this track turns disabled and can't queue it
      // twice.
      again();
    });
    onPress(container, '[data-tbs=skin]', ({ dataset }) => {
      const id = dataset.skin ?? '';
      // Runs for installed skins too, since both labels share this button. A refusal leaves the
      // current skin and the page alone.
      if (!appTunebarrel?.installSkin?.(id)) return;
      appTunebarrel.setSkin?.(id);
      again();
    });
    onPress(container, '[data-tbs=open]', () => appTunebarrel?.open?.());
  },
};
