/*
 * Draws the ROMSTEAD pages as markup strings and handles the presses on them. renderSite picks a
 * page by the first part of the path and wraps it in the common frame; attachEvents binds the
 * buttons and the request form in the container. A press writes a file or a request, leaves its
 * outcome in notice where there is something to tell, and has the page drawn again. Files go to
 * Downloads in the virtual file store, while download counts and requests are stored under keys of
 * their own.
 */
import './romstead.css';
import { askFor, fieldText } from '#kits/sites/entries.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import {
  type CartridgeEntry,
  type CartridgeSystem,
  cartridgeDump,
  cartridgeSystems,
  cartridges,
  systemOf,
} from '#shell/cartridges.ts';
import { paths, vfs } from '#shell/files.ts';
import { webGif } from '#shell/icons.ts';
import type { RomsteadNeighbour } from '#shell/neighbours/romstead.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { news, romNotes } from './notes.ts';
import { answersTo, firstRequests, requests } from './requests.ts';

const baseUrl = siteAddress('romstead');
const fetchesKey = 'orvane_romstead_fetches_v1';
const mail = 'dump@romstead.rec';
/**
 * The label goes in as it is, so a caller passes ready markup. An empty cls leaves the class
 * attribute out.
 */
const link = (path: string, label: string, cls = '') =>
  `<a${cls && ` class="${cls}"`} data-url="${baseUrl}${path}">${label}</a>`;
const mailLink = `<a href="mailto:${mail}">${mail}</a>`;

export class RomsteadSite implements Site, RomsteadNeighbour {
  readonly baseUrl = baseUrl;
  /**
   * Where the site was last shown, kept so that a press can have the same place drawn again.
   */
  private shown: Shown = {};
  /** What came of the last press; the next page no longer shows it. */
  private notice = '';

  parseUrl(address: string): { path: string; params: Record<string, string> } {
    const { path, parameters } = readAddress(address);
    return { path, params: parameters };
  }

  getSystems = (): readonly CartridgeSystem[] => cartridgeSystems;
  getRoms = (): readonly CartridgeEntry[] => cartridges;

  getPageTitle(address: string): string {
    // /rom/x splits into an empty part, rom and x. Other paths look their second part up among the
    // consoles; /help has none, finds nothing and gets the general title.
    const [, first, id] = this.parseUrl(address).path.split('/');
    const name =
      first === 'rom'
        ? this.getRoms().find((rom) => rom.id === id)?.title
        : this.getSystems().find((each) => each.id === id)?.name;
    return name ? `${name} — Romstead` : 'Romstead: картриджи';
  }

  renderSite(address: string): string {
    const [, first = '', id = ''] = this.parseUrl(address).path.split('/');
    // These are functions rather than ready strings, so that just the page asked for is built.
    const bodies: Record<string, () => string> = {
      '': () => this.renderHome(),
      system: () => this.renderSystem(id),
      rom: () => this.renderRom(id),
      help: () => this.renderHelp(),
      crew: () => this.renderCrew(),
      requests: () => this.renderRequests(),
    };
    // Object.hasOwn keeps inherited names such as constructor from passing as a page; like other
    // unknown first parts they end in renderMissing.
    const body = Object.hasOwn(bodies, first) ? bodies[first]?.() : undefined;
    const menu = [link('/', 'СТАРТ')].concat(
      this.getSystems().map((system) => link(`/system/${system.id}`, system.name.toUpperCase())),
      link('/help', 'КАК ИГРАТЬ'),
      link('/requests', 'ЗАЯВКИ'),
      link('/crew', 'КТО МЫ'),
    );
    return (
      `<div class="emu-site"><header><h1>ROMSTEAD</h1><p>1 ИГРОК &nbsp; 2 ИГРОКА &nbsp; <b>▶ ВСЕ ДОМА</b></p></header>` +
      `<nav>${menu.join('')}</nav>${this.notice && `<p class="emu-notice web-notice">${this.notice}</p>`}<main>` +
      `${body ?? this.renderMissing('Такой страницы нет')}</main><footer>Картриджи сняты с наших собственных. Понравилось: ` +
      'найдите такой же на рынке и подуйте в него за нас.</footer></div>'
    );
  }

  private renderMissing = (heading: string): string =>
    `<h2 class="emu-h">${heading}</h2><p>Проверьте, до конца ли вставлен адрес. ${link('/', 'На главную')}</p>`;

  private renderHome(): string {
    const shelves = this.getSystems().map(
      (system) =>
        `<a class="emu-console emu-console-${system.id}" data-url="${baseUrl}/system/${system.id}"><i></i><b>${system.name}</b>` +
        `<small>${system.bits}, картриджей: ${this.romsOf(system.id).length}</small></a>`,
    );
    // Sorts a copy, since sort works in place and getRoms hands out the shared cartridge list.
    // Equal counts keep the order of that list.
    const top = [...this.getRoms()].sort((one, other) => this.fetched(other.id) - this.fetched(one.id)).slice(0, 5);
    return (
      `<div class="emu-consoles">${shelves.join('')}</div><div class="emu-two"><section><h2 class="emu-h">Свежая пайка</h2>` +
      `${news.map(([date, text]) => `<p><b>${date}</b> ${text}</p>`).join('')}</section><section><h2 class="emu-h">Качают чаще всего</h2>` +
      `<ol>${top.map((rom) => `<li>${link(`/rom/${rom.id}`, rom.title)} <small>${this.fetched(rom.id)}</small></li>`).join('')}</ol></section></div>`
    );
  }

  renderSystem(id: string): string {
    const system = this.getSystems().find((each) => each.id === id);
    // The id comes from the address, so an unknown one has to be answered here, before the
    // destructuring below would throw on undefined.
    if (!system) return `<h2 class="emu-h">Нет такой приставки</h2><p>${link('/', 'На главную')}</p>`;
    const { full, bits, ext, emu } = system;
    const roms = this.romsOf(id);
    return (
      `<h2 class="emu-h">${full} <small class="emu-sub">${bits}, файлы ${ext}, эмулятор ${emu}</small></h2>` +
      `<table class="emu-roms">${this.romRows(roms)}</table><p class="emu-sub">Всего дампов: ${roms.length}. Хотите игру, ` +
      `которой нет? Напишите на ${mailLink}.</p><p>${webGif('disk')} <button type="button" data-emulator="${id}">Скачать ` +
      `эмулятор ${emu} 98</button></p>`
    );
  }

  romRows = (roms: readonly CartridgeEntry[]): string =>
    roms
      .map(
        (rom) =>
          `<tr><td>${this.cartridge(rom)}</td><td><b>${link(`/rom/${rom.id}`, rom.title)}</b><br><small>${rom.maker}, ${rom.year}. ` +
          `${rom.genre[0]}</small><br>${rom.about[0]}</td><td>${rom.file}<br><small>${rom.sizeKB} КБ</small></td>` +
          `<td>${this.buttons(rom.id)}</td></tr>`,
      )
      .join('');

  /**
   * A cartridge may have no entry in romNotes; its picture is then the joystick.
   */
  private cartridge = ({ id, sys, title }: CartridgeEntry): string =>
    `<span class="emu-cart emu-cart-${sys}"><span>${webGif(romNotes[id]?.icon ?? 'joystick', 2)}<b>${title}</b></span></span>`;

  /**
   * attachEvents listens for these data attributes and passes their value on as the cartridge id,
   * so names and ids have to agree on both sides.
   */
  private buttons = (id: string): string =>
    `<button type="button" data-play="${id}">Играть</button> <button type="button" data-fetch="${id}">Скачать</button>`;

  private renderRom(id: string): string {
    const rom = this.getRoms().find((each) => each.id === id);
    if (!rom) return this.renderMissing('Нет такого картриджа');
    const notes = romNotes[id];
    const system = systemOf(rom);
    // The dump is escaped because characters in it could otherwise be read as tags, even inside
    // pre.
    return (
      `<h2 class="emu-h">${rom.title} <small class="emu-sub">${system.name}, ${rom.maker}, ${rom.year}</small></h2>` +
      `<div class="emu-rom">${this.cartridge(rom)}<div><p>${rom.about[0]}</p>${notes ? `<p class="emu-quote">${notes.note}<br><b>${notes.who}</b></p>` : ''}` +
      `<p>${this.buttons(id)} <small>скачали: ${this.fetched(id)}</small></p></div></div>` +
      `<h2 class="emu-h">Что внутри</h2><pre>${escape(cartridgeDump(rom))}</pre><p>${link(`/system/${system.id}`, `Все картриджи ${system.name}`)}</p>`
    );
  }

  private renderHelp = (): string =>
    '<h2 class="emu-h">Как играть</h2><ol><li>Нажмите «Играть». Картридж ляжет в <b>C:\\My Documents\\Downloads</b> и сам ' +
    'вставится в приставку.</li><li>Или «Скачать», а вечером щёлкнуть по файлу дважды, когда все уснут.</li><li>Стрелки: ' +
    'крестовина. Z, X, C: кнопки. Enter: START.</li><li>Не запускается? Проверьте, что окно приставки впереди. За другими ' +
    'окнами игра честно стоит на паузе.</li></ol><h2 class="emu-h">Вопросы, которые нам задают ночью</h2>' +
    '<p><b>Надо ли дуть?</b> Нет. Но если руки привыкли, дуйте на монитор, заодно протрёте.</p>' +
    '<p><b>Моего картриджа нет в списке.</b> Привозите. Снимем при вас, вернём с чаем.</p>' +
    `<p><b>Где взять коды?</b> На вкладке «Коды» у самой приставки и на <a data-url="${siteAddress('hintcrypt', '/')}">Hintcrypt</a>.</p>` +
    '<p><b>А это не повредит телевизор?</b> Бабушка, здравствуйте. Нет.</p>';

  private renderCrew = (): string =>
    '<h2 class="emu-h">Кто мы</h2><p><b>Паяльник.</b> Снимает дампы самодельной платой. На плате изолента, на изоленте автограф ' +
    'мастера по телевизорам.</p><p><b>Байт-тётя.</b> Сверяет побитно. Если хоть один ноль не на месте, звонит, в том числе ночью. ' +
    'Преподаёт сольфеджио.</p><p><b>Герц.</b> Отвечает за звук. Спорит с Байт-тётей, какая нота в пятой зоне. Проспорил свадьбу: ' +
    'расписались в августе.</p><p>Втроём у нас сорок один картридж, одна приставка «Стрижик» и ни одного целого джойстика.</p>' +
    `<p>Почта: ${mailLink}. Картриджи посылкой, бантик не обязателен.</p>`;

  private renderRequests(): string {
    const own = requests.all();
    // The book lists the newest request first, while answersTo wants the oldest first. Requests C,
    // B, A are turned into A, B, C, answered as a, b, c and turned back into c, b, a, so that
    // index 0 again belongs to C. Both reversals work on fresh arrays and leave the book's own
    // list alone.
    const said = answersTo(own.map(({ text }) => text).reverse()).reverse();
    const all = [...own.map((request, index) => ({ ...request, answer: said[index] ?? '' })), ...firstRequests];
    // Name, date and text are escaped, since a visitor can type the first two fields of the form
    // freely. Answers are put in unescaped, so a reply in requests.ts is read as markup.
    const rows = all.map(
      ({ name, date, text, answer }) =>
        `<p><b>${escape(name)}</b> <small>${escape(date)}</small><br>${escape(text)}<br><span class="emu-answer">${answer}</span></p>`,
    );
    return (
      '<h2 class="emu-h">Книга заявок</h2><p>Чего не хватает на полке? Пишите. Обещать не можем, надеяться умеем.</p>' +
      '<form class="emu-request"><p><input name="name" size="20" maxlength="40" placeholder="Игрок"></p><p><input name="text" size="46" maxlength="300" ' +
      `placeholder="Игра, звук, обложка, чувство"> <button type="submit">Подать</button></p></form>${rows.join('')}`
    );
  }

  // ── Files ──

  /** Writes the cartridge into Downloads; answers its name only when it lies there. */
  downloadRom(romId: string): string | null {
    const rom = this.getRoms().find(({ id }) => id === romId);
    // An unknown id leaves name undefined without a write. A write that yields no name ends the
    // same way: the method answers null and the count below stays as it was.
    const name = rom && vfs.keepFile(paths.downloads, rom.file, cartridgeDump(rom), 'emulator');
    if (!name) return null;
    const fetches = this.fetches();
    // Runs after the file has been kept, so the count covers successful downloads. An absent or
    // non-numeric count starts from 0: the first download of a cartridge stores 1.
    writeStored(fetchesKey, { ...fetches, [romId]: (Number(fetches[romId]) || 0) + 1 });
    return name;
  }

  playRomInEmulator(romId: string): string | null {
    const name = this.downloadRom(romId);
    // Playing goes through a full download, so it raises the count and fails for the same reasons
    // as the other button.
    if (!name) return null;
    // Looks the file up under the name keepFile answered, not under rom.file, and gives the
    // console the content that lies on the disk.
    const content = vfs.resolvePath([...paths.downloads, name])?.content;
    // With no console loaded the call is skipped, yet the name is still returned, because the file
    // has been written by then.
    window.appEmulator?.open?.(name, content ?? null, paths.downloads);
    return name;
  }

  /** Answers its name, or nothing when it could not be written. */
  downloadEmulatorExe(exeName = 'ROMSTEAD98.EXE', core?: string): string {
    const name = exeName.toUpperCase();
    // The core key is present just when a console was named. Programs with equal names replace one
    // another, so the core of the last download is the one that stays.
    const program = { type: 'app', name, icon: 'emulator', app: 'emulator', ...(core && { core }) };
    // Failure is an empty string here, unlike the null of downloadRom, so callers have to treat
    // both as no name.
    if (!vfs.writeFile(paths.downloads, name, program as object)) return '';
    window.soundSys?.playDing();
    return name;
  }

  private romsOf = (system: string): CartridgeEntry[] => this.getRoms().filter(({ sys }) => sys === system);

  /**
   * Object() turns null or a plain value into an object, so the spread gives a fresh record
   * whatever had been stored.
   */
  private fetches = (): Record<string, number> =>
    readStored<Record<string, number>>(fetchesKey, {}, (_, stored) => ({ ...Object(stored) }));

  /**
   * Adds the visitor's own downloads to the starting figure in romNotes and stops at 9999: a
   * figure of 9998 with 3 downloads shows 9999.
   */
  private fetched = (id: string): number =>
    Math.min(9999, (romNotes[id]?.fetched ?? 0) + (Number(this.fetches()[id]) || 0));

  /**
   * Binds the controls of the page now in the container. The notice has gone into that page's
   * markup already, so clearing it here limits it to one drawing.
   */
  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    this.notice = '';
    // A name means success and null means failure. The notice has to be set before showAgain,
    // because renderSite copies it into the new page.
    const say = (name: string | null) => {
      this.notice = name
        ? `${webGif('check')} ${name} сохранён в C:\\My Documents\\Downloads.`
        : `${webGif('cross')} Не записалось: на диске нет места.`;
      showAgain(this, this.shown);
    };
    onSubmit(container, '.emu-request', (form) => {
      // Text of nothing but spaces counts as empty: the field is asked for again and nothing is
      // stored.
      const text = fieldText(form, '[name=text]') ?? '';
      if (!text.trim()) {
        askFor(form, '[name=text]');
        return;
      }
      // A kept request needs no notice, as it appears in the list itself. With other results the
      // page is redrawn as typed, so that the visitor's words are not lost.
      if (requests.add({ name: fieldText(form, '[name=name]'), text }) === 'kept') {
        window.soundSys?.playDing();
        showAgain(this, this.shown);
        return;
      }
      this.notice = `${webGif('cross')} Не записалось: в тетради нет места.`;
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '[data-play]', ({ dataset }) => {
      // Speaks up on failure alone; on success the console opening is the answer.
      if (!this.playRomInEmulator(dataset.play ?? '')) say(null);
    });
    onPress(container, '[data-fetch]', ({ dataset }) => {
      const name = this.downloadRom(dataset.fetch ?? '');
      // The sound is asked for here because downloadRom is silent, whereas downloadEmulatorExe
      // plays its own.
      if (name) window.soundSys?.playDing();
      say(name);
    });
    onPress(container, '[data-emulator]', ({ dataset }) => {
      const system = this.getSystems().find(({ id }) => id === dataset.emulator);
      // The || turns the empty string of a failed write into the null that say expects. An emu of
      // Vantix gives Vantix98.exe, which is stored as VANTIX98.EXE.
      if (system) say(this.downloadEmulatorExe(`${system.emu}98.exe`, system.id) || null);
    });
  }
}

export const romsteadSite = new RomsteadSite();
