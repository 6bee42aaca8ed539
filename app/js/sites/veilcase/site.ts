/*
 * Runs the Veilcase archive: it draws the pages as markup strings and then wires up the drawn
 * page. An address goes through renderSite to one page method, and attachEvents afterwards binds
 * the buttons and forms found in the container. The decrypted flag is the state most pages depend
 * on, as it decides whether marked passages appear as words or as blocks. Input that changes a
 * page is stored first and the page is then drawn again through showAgain, so the markup always
 * follows the state. The flag, reports and poll live in localStorage, while the words said and the
 * refusals last only as long as the instance.
 */
import './veilcase.css';
import { repliesTo } from '#kits/sites/answers.ts';
import { saveText, showText } from '#kits/sites/documents.ts';
import { askFor, fieldText, takeEntry, withEntry } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { Poll } from '#kits/sites/polls.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { writeStored, writeText } from '#lib/stored.ts';
import { playNote } from '#lib/voice.ts';
import { webGif } from '#shell/icons.ts';
import type { VeilcaseNeighbour } from '#shell/neighbours/veilcase.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain, visitLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Case, cases, creatures } from './cases.ts';
import { pencilled } from './investigators.ts';
import { neighbours } from './neighbours.ts';
import { answered, firstReports, leaflet, pollOptions, question, type Report, refusals } from './texts.ts';

const dossierFile = 'DOSSIER_1947.TXT';
const tune = [440, 523.25, 493.88, 392, 440, 659.25];

export class VeilcaseSite implements Site, VeilcaseNeighbour {
  readonly baseUrl = siteAddress('veilcase');
  readonly pollStorageKey = 'orvane_veilcase_poll_v1';
  readonly votedKey = 'orvane_veilcase_poll_voted';
  readonly decodedKey = 'orvane_veilcase_decoded_v1';
  readonly reportsKey = 'orvane_veilcase_reports_v1';
  readonly counterKey = 'orvane_veilcase_counter';
  /**
   * Words must be in capitals here, because tryCode compares them with the typed word after
   * trimming and upper-casing it.
   */
  readonly codes: readonly string[] = ['KAMPTUX', 'KELP47', 'FANTOR', 'BRONIC'];
  /**
   * The strict comparison means that a stored text such as "true" does not open the archive.
   * Storage is read only when the instance is made.
   */
  decrypted = readOlder(this.decodedKey) === true;
  audio: AudioContext | undefined;
  /**
   * Notes that are scheduled or sounding. Each leaves the set when it ends, so stopTune touches
   * only those that are left.
   */
  readonly activeOscs = new Set<OscillatorNode>();
  /** Words that have been said since the machine was switched on. */
  private readonly said = new Set<string>();
  private refused = 0;
  private shown: Shown = {};
  private readonly hits = new HitCounter({ key: this.counterKey, start: 19_470, counts: 'load' });
  private readonly poll = new Poll({
    options: Object.fromEntries(pollOptions.map(({ id, votes }) => [id, votes])),
    votes: 'final',
    store: {
      // Object() turns a missing value into an empty object, so the poll gets something it can
      // read counts from even before the first vote.
      read: () => ({
        votedId: localStorage.getItem(this.votedKey),
        extraVotes: Object(readOlder(this.pollStorageKey)) as Record<string, number>,
      }),
      // The counts go first, and the voted id is written only if that succeeded. The other way
      // round, a full storage could mark the reader as having voted with no vote kept.
      write: ({ votedId, extraVotes }) =>
        writeStored(this.pollStorageKey, extraVotes) && writeText(this.votedKey, votedId ?? ''),
    },
  });

  getCases = (): readonly Case[] => cases;
  getCreatures = (): typeof creatures => creatures;

  // ── The archive ──

  tryCode(word: string): boolean {
    const said = word.trim().toUpperCase();
    if (!this.codes.includes(said)) return false;
    // A set, so repeating a word does not bring the reader closer to all four.
    this.said.add(said);
    this.decrypted = true;
    writeStored(this.decodedKey, true);
    return true;
  }

  /** Text in place of markup. */
  plain = (markup: string): string => markup.replace(/<br>/g, '\n').replace(/<[^>]+>/g, '');

  /**
   * Takes the secret words out uncovered, whatever the state of decrypted; only decodedBlock draws
   * the buttons that lead here. plain turns line breaks into newlines before it strips the other
   * tags, as they would otherwise vanish with them.
   */
  dossierText(): string {
    // The cast hides a possible undefined: without a case with the id urals this line throws. The
    // same id is tested in the list, the case page and the search.
    const { num, status, place, date, body } = cases.find(({ id }) => id === 'urals') as Case;
    return (
      `[СОВЕРШЕННО СЕКРЕТНО // АРХИВ «VEILCASE»]\nДЕЛО №: ${num}\nГРИФ: ${status}\nМЕСТО: ${this.plain(place)}\n` +
      `ДАТА: ${date}\n\n${body.map(this.plain).join('\n\n')}\n`
    );
  }

  /** Stripes over what is secret: there is nothing below them on the page. */
  private veil(markup: string): string {
    // The shortest match keeps two marked passages in one paragraph apart. When closed, each
    // character but white space becomes a block, so «Шторм» turns into five blocks and the reader
    // sees the length but cannot find the word in the page source.
    if (this.decrypted) return markup.replace(/<s>(.*?)<\/s>/g, '<span class="veilcase-lifted">$1</span>');
    return markup.replace(
      /<s>(.*?)<\/s>/g,
      (_, secret: string) => `<span class="veilcase-stripe">${secret.replace(/\S/g, '█')}</span>`,
    );
  }

  // ── Reports ──

  getReports(): Report[] {
    const list = readOlder(this.reportsKey);
    // Anything but an array counts as no reports, and entries that are not objects are dropped,
    // since renderReports takes fields from each one.
    return Array.isArray(list) ? list.filter((each) => each && typeof each === 'object') : [];
  }

  addReport(name: string, text: string): Report[] {
    const rules = { name: { limit: 40, instead: 'Аноним' }, text: { limit: 600, required: true } };
    const entry = takeEntry({ name, text }, rules);
    // A blank text gives no entry, and the list comes back unchanged.
    if (!entry) return this.getReports();
    const { name: from, text: said } = entry;
    const report = { name: from, date: '28.11.1998', text: said, reply: answered };
    const reports = withEntry(this.getReports(), report, { newest: 'first' });
    // Only the newest 40 are stored, but the returned list is not cut: with 40 kept, a further
    // report returns 41 and the next read gives 40.
    writeStored(this.reportsKey, reports.slice(0, 40));
    return reports;
  }

  // ── Pages ──

  /** What is under the stripes is found by nobody, either. */
  pagesToSearch(): SitePage[] {
    // The secret must be replaced before plain runs, because plain removes only the tags and would
    // leave the hidden words in the search text.
    const open = (markup: string) => this.plain(this.decrypted ? markup : markup.replace(/<s>.*?<\/s>/g, '...'));
    return cases
      .filter(({ id }) => this.decrypted || id !== 'urals')
      .map(({ id, num, title, place, body }) => ({
        path: `/case?id=${id}`,
        title: `Дело № ${num}. ${title} — Veilcase`,
        text: [place, ...body].map(open).join(' '),
      }));
  }

  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    // This is false on other paths and undefined for an unknown case; both fall through to the
    // titles below, and an unknown case is called «Архив».
    const found = path === '/case' && cases.find(({ id }) => id === parameters.id);
    const titles: Record<string, string> = { '/creatures': 'Существа', '/reports': 'Свидетельства' };
    return `${found ? `Дело № ${found.num}` : (titles[path] ?? 'Архив')} // VEILCASE`;
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    // Functions, not finished strings, so that only the page asked for is drawn.
    const bodies: Record<string, () => string> = {
      '/case': () => this.renderCase(parameters.id ?? ''),
      '/creatures': () => this.renderCreatures(),
      '/reports': () => this.renderReports(),
    };
    const tabs = [
      ['/', 'Картотека'],
      ['/creatures', 'Существа'],
      ['/reports', 'Свидетельства'],
    ];
    // A case belongs to the card index, so its page lights the first tab. Unknown paths do the
    // same, and they are drawn as the home page.
    const chosen = Object.hasOwn(bodies, path) && path !== '/case' ? path : '/';
    const links = tabs.map(([to, title]) => this.link(to!, title!, to === chosen ? ' class="is-chosen"' : ''));
    return (
      `<div class="veilcase"><header>${webGif('ufo', 2)}<div><h1>VEILCASE</h1><p>Архив необъяснённого. Объяснённое в ` +
      `другом здании.</p></div>${webGif('alien', 2)}</header><nav>${links.join('')}</nav>` +
      `<main>${(bodies[path] ?? (() => this.renderHome()))()}</main><footer>Вас здесь уже ` +
      `${counterDigits(this.hits.count)}. Один из вас стоит за спиной.<br>Хранитель архива: Вениамин ` +
      `${this.veil('<s>Шторм</s>')} <button type="button" data-veilcase="tune">♪ Позывные</button></footer></div>`
    );
  }

  private link = (path: string, text: string, extra = ''): string =>
    `<a data-url="${this.baseUrl}${path}"${extra}>${text}</a>`;

  renderHome(): string {
    const cards = cases.map(({ id, num, title, status, date }) => {
      // The closed folder is listed without its title and date, but its link works and leads to a
      // page with the decoder.
      const isShut = id === 'urals' && !this.decrypted;
      return (
        `<tr${isShut ? ' class="is-shut"' : ''}><td>${num}</td><td>${this.link(`/case?id=${id}`, isShut ? 'Особая папка' : title)}` +
        `<small>${isShut ? 'без слова не открывать' : date}</small></td><td><b>${status.split('.')[0]}</b></td></tr>`
      );
    });
    return (
      `<div class="veilcase-decoder">${this.decoder()}</div><p>Здесь лежат дела, которые официально закрыты, неофициально ` +
      'закрашены, а по вечерам шуршат. Полосы ставил человек аккуратный: закрашивал самое интересное.</p>' +
      `<table>${cards.join('')}</table>${this.renderPoll()}${neighbours}`
    );
  }

  private decoder(): string {
    // The opened block has a code field too, so the remaining words can still be said.
    if (this.decrypted) return this.decodedBlock();
    return (
      `<h2>${webGif('lock')} Дешифратор</h2><p>Введите кодовое слово, и полосы снимутся. Слов четыре, хватит любого. Где взять? ` +
      'Не у нас. Посмотрите у себя: в журнале модема, в мусоре, в кроссворде.</p>' +
      '<form><input name="code" maxlength="20" autocomplete="off" spellcheck="false" aria-label="Кодовое слово"> ' +
      '<button>Снять полосы</button></form><p class="veilcase-status" role="status"></p>'
    );
  }

  decodedBlock(): string {
    return (
      `<p>${webGif('check')} <b>Доступ разрешён.</b> Полосы сняты во всех делах.<br>Открыта особая папка: ` +
      `${this.link('/case?id=urals', 'дело № 1947-URALS, «Сигнал на волне 21 см»')}</p>` +
      '<p><button type="button" data-veilcase="save">Сохранить в «Мои документы»</button> ' +
      '<button type="button" data-veilcase="open">Открыть в Блокноте</button></p>' +
      '<form><input name="code" maxlength="20" autocomplete="off" spellcheck="false" aria-label="Кодовое слово"> ' +
      '<button>Сказать ещё слово</button></form><p class="veilcase-status" role="status"></p>'
    );
  }

  renderCase(id: string): string {
    const found = cases.find((each) => each.id === id);
    const back = `<p>${this.link('/', '&lt;&lt; В картотеку')}</p>`;
    if (!found) return `<h2>Дела нет</h2><p>Папка есть, номер есть, дела нет. Мы тоже удивились.</p>${back}`;
    const { num, title, status, place, date, body } = found;
    // The sealed page has the decoder on it, so a right word redraws this same address with the
    // case open.
    if (id === 'urals' && !this.decrypted)
      return (
        `<div class="veilcase-paper"><b class="veilcase-stamp">${status}</b><h2>Дело № ${num}</h2><p>Папка перевязана ` +
        'шнурком. На шнурке узел. Узел завязан изнутри.</p></div>' +
        `<div class="veilcase-decoder">${this.decoder()}</div>${back}`
      );
    return (
      `<div class="veilcase-paper"><b class="veilcase-stamp">${status}</b><h2>Дело № ${num}<br>${title}</h2>` +
      `<p>МЕСТО: ${this.veil(place)}<br>ДАТА: ${date}</p>${body.map((text) => `<p>${this.veil(text)}</p>`).join('')}</div>${back}`
    );
  }

  renderCreatures(): string {
    const list = creatures.map(([name, text]) => `<h3>${webGif('alien')} ${name}</h3><p>${text}</p>`);
    return (
      '<h2>Кого описывают очевидцы</h2><p>Мы не утверждаем, что эти существа есть. Мы записываем, что рассказывают люди.</p>' +
      list.join('')
    );
  }

  renderReports(): string {
    const own = this.getReports();
    // Reports are kept newest first, while repliesTo is given them oldest first; the second
    // reverse lines the notes up with the reports again. The first reverse works on the copy made
    // by map, so own keeps its order.
    const notes = repliesTo(own.map(({ text }) => text).reverse(), pencilled).reverse();
    // The reader's reports must come first, because notes is indexed by position. The built-in
    // ones lie past its end and get no note.
    const reports = [...own, ...firstReports].map(
      ({ name, date, text, reply }, index) =>
        `<article><b>${escape(name)}</b> <small>${escape(date)}</small><p>${escape(text)}</p><p class="veilcase-reply">` +
        `${escape(reply)}${notes[index] ? `<br>${notes[index]}` : ''}</p></article>`,
    );
    return (
      '<h2>Видели? Слышали? Пишите</h2><form class="veilcase-report"><label>Имя (можно под полосой) <input name="name" ' +
      'maxlength="40"></label><label>Что это было <textarea name="text" rows="4" maxlength="600"></textarea></label>' +
      `<button>Внести в картотеку</button></form><div class="veilcase-leaflet"><h3>Памятка очевидцу</h3><ol>${leaflet
        .map((rule) => `<li>${rule}</li>`)
        .join('')}</ol></div>${reports.join('')}`
    );
  }

  private renderPoll(): string {
    const { counts, total, votedId } = this.poll.state();
    const rows = pollOptions.map(({ id, text }) => {
      const count = counts[id] ?? 0;
      // Until there is a vote the options are buttons without counts; afterwards they become bars.
      if (votedId === null) return `<button type="button" data-veilcase-vote="${id}">${text}</button>`;
      // Each share is rounded alone, so 3 of 8 gives 38% and the bars need not add up to 100.
      const share = Math.round((count / total) * 100);
      return `<p${id === votedId ? ' class="is-mine"' : ''}><i style="width:${share}%"></i><span>${text}: ${count}</span></p>`;
    });
    return `<div class="veilcase-poll"><h3>${question}</h3>${rows.join('')}</div>`;
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Kept for the redraws, for decode and for ending the tune along with the visit.
    this.shown = { window: shownIn, container, browser };
    // The line is looked up at each call, so the text lands in what is drawn at that moment, and
    // pages without such a line are passed over.
    const status = (text: string) => {
      const place = container.querySelector('.veilcase-status');
      if (place) place.textContent = text;
    };
    onPress(container, '[data-veilcase=tune]', () => this.playSpookyTone());
    onPress(container, '[data-veilcase=save]', () => {
      const name = saveText(dossierFile, this.dossierText());
      status(
        name
          ? `${name} лежит в «Мои документы». Вы его не видели.`
          : 'Папка «Мои документы» документ не приняла. Проверьте место на диске.',
      );
    });
    onPress(container, '[data-veilcase=open]', () => showText(dossierFile, this.dossierText()));
    onPress(container, '[data-veilcase-vote]', ({ dataset }) => {
      if (this.poll.vote(dataset.veilcaseVote)) showAgain(this, this.shown);
    });
    container.querySelector('.veilcase-decoder form')?.addEventListener('submit', () => this.decode(status));
    container.querySelector('.veilcase-report')?.addEventListener('submit', () => {
      // addReport returns a list whether or not it kept anything, so the stored text is compared
      // before and after. That catches a blank text and a failed write alike, and the form then
      // stays as it is with the reader asked for the text.
      const before = localStorage.getItem(this.reportsKey);
      const [name = '', text = ''] = [fieldText(container, '[name=name]'), fieldText(container, '[name=text]')];
      this.addReport(name, text);
      if (localStorage.getItem(this.reportsKey) === before) {
        askFor(container, '[name=text]');
        return;
      }
      window.soundSys?.playDing();
      showAgain(this, this.shown);
    });
  }

  private decode(status: (text: string) => void): void {
    const { container } = this.shown;
    // Must be read before tryCode, which sets decrypted. Only the first right word needs a redraw;
    // later ones just change the status line.
    const wasOpen = this.decrypted;
    if (!container || !this.tryCode(fieldText(container, '[name=code]') ?? '')) {
      // The counter moves after use, so the first miss shows the first refusal, and after the last
      // one they start over.
      status(refusals[this.refused++ % refusals.length] ?? '');
      return;
    }
    this.playSpookyTone();
    if (!wasOpen) {
      showAgain(this, this.shown);
      return;
    }
    // The count is not stored: after a reload the archive is open but the first word said counts
    // as 1 again. The 4 in the message is fixed text and has to change along with codes.
    if (this.said.size < this.codes.length) {
      status(`Слово верное. Всего сказано: ${this.said.size} из 4.`);
      return;
    }
    status('Сказаны все четыре. Ничего не произошло.');
    // The addition comes eight seconds later and is tied to the life of this page.
    pageLife(container).after(8000, () => status('Сказаны все четыре. Ничего не произошло. Очень внимательно.'));
  }

  // ── The tune ──

  initAudio(): AudioContext | undefined {
    try {
      // One context serves every tune. It is resumed each time because browsers may hold a context
      // suspended until the user acts. If creating it fails, audio stays undefined and the archive
      // works silently.
      this.audio ??= new AudioContext();
      void this.audio.resume();
    } catch (error) {
      console.warn('There is no sound for the archive', error);
    }
    return this.audio;
  }

  playSpookyTone(): void {
    const audio = this.initAudio();
    if (!audio) return;
    // Notes start 0.3 seconds apart and last 0.42, so neighbours overlap slightly; the sixth
    // starts at 1.5 and ends at 1.92 seconds.
    tune.forEach((pitch, index) => {
      const oscillator = playNote(audio.destination, audio.currentTime + index * 0.3, {
        pitch: [
          [0, pitch],
          [0.35, pitch * 1.01, 'linear'],
        ],
        level: [
          [0, 0.0001],
          [0.05, 0.05, 'linear'],
          [0.4, 0.001],
        ],
        length: 0.42,
      });
      this.activeOscs.add(oscillator);
      oscillator.addEventListener('ended', () => this.activeOscs.delete(oscillator));
    });
    if (this.shown.container) visitLife(this.shown.container).onEnd(() => this.stopTune());
  }

  private stopTune(): void {
    // Stopping without a time means now, which also silences notes that are scheduled but have not
    // begun.
    for (const oscillator of this.activeOscs) oscillator.stop();
    this.activeOscs.clear();
  }
}

export const veilcaseSite = new VeilcaseSite();
