/*
 * Builds the emulator's window and keeps it in step with the `AppEmulator` it is given. The state
 * lives in the app: menus, buttons and tabs call its methods or set its fields, and `refresh`
 * reads them back to redraw shelf, pad, inspector and status. Rows are thrown away and built anew
 * each time, while canvas, pad and tab pages last as long as the window. Pad presses go to the app
 * through `pressPadButton`, and `showPadButton` marks a key as held. Timers, observer and pad
 * listeners hang on the window's `life`, so the window must be created before they are.
 */
import './emulator.css';
import { crispScale } from '#lib/canvas.ts';
import { escape } from '#lib/escape.ts';
import type { CartridgeEntry } from '#shell/cartridges.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { createTabs, type Tabs } from '#shell/controls/create-tabs.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make, showName } from '#shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '#shell/controls/menu-bar.ts';
import { dialogs } from '#shell/dialogs.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import { inLanguage, showInLanguage, type TextPair, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppEmulator } from './emulator.ts';
import { type PadKey, padKeys } from './kit/cartridge.ts';
import { manuals } from './manuals.ts';
import { drawCartridge } from './plastic.ts';
import { asideSlots, findSnapshot } from './save-states.ts';

/**
 * The slots listed even when empty; those in `asideSlots` join them once they hold a snapshot.
 */
const slots = [1, 2, 3, 4, 5, 6];
const filters = ['all', 'disk', 'missing'] as const;
/**
 * The order is shared with `pages`, with the tab labels in the constructor and with the
 * destructuring in `refreshInspector`; all four must change together.
 */
const inspectorTabs = ['cheats', 'states', 'about'] as const;
const homeScreen = { width: 256, height: 224 };
/**
 * Consoles whose picture differs from `homeScreen`; an id without an entry here gets 256 by 224.
 */
const screens: Readonly<Record<string, { width: number; height: number }>> = { pocketra: { width: 168, height: 168 } };

/**
 * Pad keys found here get a spoken name and no lettering; the others show their own name in
 * capitals.
 */
const arrowNames: Readonly<Record<string, TextPair>> = {
  up: ['Вверх', 'Up'],
  down: ['Вниз', 'Down'],
  left: ['Влево', 'Left'],
  right: ['Вправо', 'Right'],
};

/** The console on the desktop: shelf, television, pad and inspector. */
export class ConsoleWindow {
  readonly record: WindowRecord;
  /**
   * Null when the browser gives no 2D context, so whoever draws has to check it.
   */
  readonly surface: CanvasRenderingContext2D | null;
  private readonly app: AppEmulator;
  private readonly canvas = make('canvas', 'emu-picture');
  private readonly glass = make('div', 'emu-glass', this.canvas);
  private readonly set = make('div', 'emu-set', this.glass, make('div', 'emu-brand'));
  private readonly stage = make('div', 'emu-stage', this.set);
  private readonly toast = make('div', 'emu-toast');
  private readonly systems = make('div', 'emu-systems');
  private readonly shelf = make('div', 'emu-shelf sunken');
  /**
   * Field initialisers run before the constructor's body, so the pages already exist when
   * `createTabs` takes them by index.
   */
  private readonly pages = inspectorTabs.map(() => make('div', 'emu-page'));
  private readonly tabs: Tabs;
  private readonly pad = make('div', 'emu-pad');
  private readonly status = [make('div', 'status-pane emu-status'), make('div', 'status-pane')];
  /**
   * Cancels the timer that will hide the message now on show.
   */
  private stopToast: (() => void) | undefined;

  constructor(app: AppEmulator) {
    this.app = app;
    // An opaque canvas need not be blended with what lies behind it.
    this.surface = this.canvas.getContext('2d', { alpha: false });
    this.record = winManager.createWindow({
      id: 'app_emulator',
      title: t('emulator.title'),
      icon: 'emulator',
      width: 924,
      height: 680,
      minWidth: 620,
      minHeight: 420,
    });
    const { body, life } = this.record;
    // The menus are given as a function, so ticks and labels are read from the app when the bar
    // asks for them, not frozen at construction.
    const menu = menuBar({ menus: () => this.menus(), shortcuts: true }, life);
    const filter = createSelect(
      {
        items: this.filterItems(),
        value: app.shelfFilter,
        name: () => inLanguage(['Полка', 'Shelf']),
        onChange: (value) => {
          // Must be stored before `refresh`, because `showShelf` reads the filter from the app and
          // not from the list.
          app.shelfFilter = value;
          (document.activeElement as HTMLElement | null)?.blur(); // The arrows belong to the pad again.
          this.refresh();
        },
      },
      life,
    );
    this.tabs = createTabs(
      {
        tabs: ['tabCheats', 'tabStates', 'tabAbout'].map((key, index) => ({
          // A function, so that the label can be asked for again after a change of language.
          label: () => t(`emulator.${key}`),
          content: this.pages[index]!,
        })),
        chosen: inspectorTabs.indexOf(app.inspectorTab as 'cheats'),
        onChange: (index) => {
          // The choice is stored first, since `refreshInspector` fills just the page that the app
          // names.
          app.inspectorTab = inspectorTabs[index] ?? 'cheats';
          this.refreshInspector();
        },
      },
      life,
    );
    // After a click the arrows belong to the pad; who has come to the tabs by keyboard goes on there.
    this.tabs.element.addEventListener('click', ({ detail }) => {
      // For a mouse click `detail` counts the clicks; a click made with Enter or Space on a
      // focused button has 0 and keeps its focus.
      if (detail > 0) (document.activeElement as HTMLElement | null)?.blur();
    });
    this.buildPad();
    this.glass.append(this.toast);
    body.classList.add('emu');
    body.append(
      menu.element,
      make(
        'div',
        'emu-room',
        make('div', 'emu-left', this.systems, filter.element, this.shelf),
        make('div', 'emu-middle', this.stage, this.pad),
        make('div', 'emu-right', this.tabs.element),
      ),
      make('div', 'status-bar', ...this.status),
    );
    // The stage is watched rather than the glass, because `fitPicture` itself sets the size of the
    // glass. Going in or out of full screen resizes the stage too, so the picture is refitted then
    // without a further call.
    const watcher = new ResizeObserver(() => this.fitPicture());
    watcher.observe(this.stage);
    // A `ResizeObserver` knows nothing of the window's life and has to be disconnected by hand.
    life.onEnd(() => watcher.disconnect());
    // The frame counter moves far too fast to be written out at each frame; twice a second is
    // enough to read.
    life.every(500, () => this.showStatus());
    // The filter's items and the shelf and inspector rows hold finished strings, so a change of
    // language means building them again.
    showInLanguage(life, () => {
      filter.show(this.filterItems());
      winManager.setTitle(this.record.id, t('emulator.title'));
      this.refresh();
    });
  }

  private filterItems() {
    const names = { all: 'emulator.allShelf', disk: 'emulator.onDisk', missing: 'emulator.notOnDisk' };
    return filters.map((value) => ({ value, label: t(names[value]) }));
  }

  /**
   * Brings the whole window up to date after the app's fields have changed. The console of the
   * inserted cartridge decides the look; `currentSys` counts just while there is none. With
   * `pocketra` the canvas becomes 168 by 168.
   */
  refresh(): void {
    const { activeRom, crtEnabled } = this.app;
    const system = this.app.getConsoleDefs()[activeRom?.sys ?? this.app.currentSys];
    const { width, height } = screens[system?.id ?? ''] ?? homeScreen;
    // Assigning a size clears a canvas even if the number is the same, so a mere refresh must not
    // do it, or a paused picture would be lost.
    if (this.canvas.width !== width || this.canvas.height !== height) Object.assign(this.canvas, { width, height });
    // This replaces the whole class list, `has-tube` included, which is why the toggle comes after
    // it.
    this.set.className = `emu-set is-${system?.id}`;
    this.set.classList.toggle('has-tube', crtEnabled);
    this.pad.className = `emu-pad is-${system?.id}`;
    // The last child of the set is the brand plate, which the field initialiser puts after the
    // glass.
    this.set.lastElementChild!.textContent = system?.name ?? '';
    // Has to follow the resizing of the canvas, as the scale is worked out from the canvas's own
    // width and height.
    this.fitPicture();
    this.showSystems();
    this.showShelf();
    this.refreshInspector();
    this.showStatus();
  }

  /** Whole multiples of the console's pixels, so that they stay square. */
  private fitPicture(): void {
    // The canvas keeps the console's resolution and the glass around it is given the size on
    // screen. At a scale of 2, 256 by 224 becomes 512 by 448, and `--dot` tells the style sheet
    // that one console pixel is 2px wide.
    const { width, height } = this.canvas;
    const isFull = document.fullscreenElement === this.stage; // Then the television has no case.
    const [roomWidth, roomHeight] = [this.stage.clientWidth, this.stage.clientHeight];
    // In the window 28 pixels of width and 36 of height are held back for the case around the
    // glass.
    const scale = isFull
      ? crispScale(width, height, roomWidth, roomHeight)
      : crispScale(width, height, roomWidth - 28, roomHeight - 36);
    this.glass.style.width = `${width * scale}px`;
    this.glass.style.height = `${height * scale}px`;
    this.glass.style.setProperty('--dot', `${scale}px`);
  }

  /** The picture over the whole monitor, and back again. */
  private switchFullScreen(): void {
    const change = document.fullscreenElement ? document.exitFullscreen() : this.stage.requestFullscreen();
    change.catch(() => undefined); // Browsers refuse it when nobody has just pressed something.
  }

  showToast(message: string): void {
    // Without this the old timer would cut the new message short: one shown 1500 after another
    // would vanish 700 later instead of 2200.
    this.stopToast?.();
    this.toast.textContent = message;
    this.toast.classList.add('is-shown');
    this.stopToast = this.record.life.after(2200, () => this.toast.classList.remove('is-shown'));
  }

  private showStatus(): void {
    const { activeRom, paused, frameCounter, fps } = this.app;
    this.status[0]!.textContent = activeRom ? `${activeRom.title}: ${activeRom.file}` : '';
    this.status[1]!.textContent = paused ? t('emulator.pausedNow') : `${t('emulator.frames', frameCounter)}, ${fps} Hz`;
  }

  // ── Menus ──

  private menus(): MenuBarEntry[] {
    const { app } = this;
    // `isOn` is the tick as it stood when the menu was built. The refresh after `change` carries
    // the new value to the rest of the window, such as the tube effect on the set.
    const toggle = (key: string, shortcut: string, isOn: boolean, change: () => void) => ({
      label: t(key),
      shortcut,
      checked: isOn,
      action: () => {
        change();
        this.refresh();
      },
    });
    return [
      {
        label: t('emulator.menuFile'),
        items: () => [
          {
            label: t('emulator.cartridges'),
            submenu: app.getCatalog().map((entry) => ({
              label: entry.title,
              checked: entry === app.activeRom && 'dot',
              action: () => app.loadCartridge(entry.id),
            })),
          },
          { label: t('emulator.openRom'), shortcut: 'Ctrl+O', action: () => this.chooseFile() },
          { label: t('emulator.saveRom'), shortcut: 'Ctrl+S', action: () => app.downloadCurrentRomToVfs() },
          { separator: true },
          { label: t('emulator.exit'), action: () => winManager.closeWindow(this.record.id) },
        ],
      },
      {
        label: t('emulator.menuMachine'),
        // The sound entry is ticked when the app is not muted, so its value is the reverse of
        // `muted`. Import opens the same dialog as the File menu, and `app.open` receives whatever
        // is picked.
        items: () => [
          toggle('emulator.pause', 'F3', app.paused, () => (app.paused = !app.paused)),
          toggle('emulator.turbo', 'F4', app.turboEnabled, () => (app.turboEnabled = !app.turboEnabled)),
          toggle('emulator.sound', 'F8', !app.muted, () => app.setMuted(!app.muted)),
          { separator: true },
          { label: t('emulator.save'), shortcut: 'F6', action: () => app.saveState() },
          { label: t('emulator.load'), shortcut: 'F7', action: () => app.loadState() },
          { label: t('emulator.export'), action: () => app.exportStateToVfs() },
          { label: t('emulator.import'), action: () => this.chooseFile() },
          { separator: true },
          { label: t('emulator.enterCode'), action: () => app.unlockCheat() },
          { label: t('emulator.reset'), shortcut: 'F9', action: () => app.askToReset() },
        ],
      },
      {
        label: t('emulator.menuView'),
        items: () => [
          toggle('emulator.crt', 'F2', app.crtEnabled, () => (app.crtEnabled = !app.crtEnabled)),
          { label: t('emulator.fullScreen'), shortcut: 'Alt+Enter', action: () => this.switchFullScreen() },
        ],
      },
      {
        label: t('menu.help'),
        items: () => [
          { label: t('emulator.padKeys'), shortcut: 'F1', action: () => this.tell('emulator.padKeysText') },
          { label: t('menu.about'), action: () => this.tell('emulator.about') },
        ],
      },
    ];
  }

  private tell(key: string): void {
    dialogs.alert(t(key), t('emulator.title'), { icon: 'emulator', parent: this.record.id });
  }

  private chooseFile(): void {
    // Cuts off the first character and lowers the rest: `.VTR` becomes `vtr`. Saved states, `sta`,
    // are added to the list, so one dialog serves both cartridges and states.
    const endings = Object.values(this.app.getConsoleDefs()).map(({ ext }) => ext.slice(1).toLowerCase());
    fileDialog.show({
      mode: 'open',
      path: paths.downloads,
      filters: [
        { label: t('emulator.filterRoms'), exts: [...endings, 'sta'] },
        { label: t('emulator.allFiles'), exts: ['*'] },
      ],
      parent: this.record.id,
      onOk: (path, name) => this.app.open(name, vfs.readFile(path, name), path),
    });
  }

  // ── The shelf ──

  private showSystems(): void {
    const { currentSys } = this.app;
    const buttons = Object.values(this.app.getConsoleDefs()).map(({ id, name, full, bits }) => {
      const button = pushButton(name, () => this.app.switchSystem(id), 'emu-system');
      // Kept out of the Tab order here as in the rows and pad keys below, so that keyboard focus
      // does not settle on them while the arrows play.
      button.tabIndex = -1;
      // `bits` is itself the Russian text, and the English one is made from its leading number:
      // `16 бит` would give `16-bit`.
      button.title = `${full}, ${inLanguage([bits, `${Number.parseInt(bits, 10)}-bit`])}`;
      button.classList.toggle('is-pressed', id === currentSys);
      return button;
    });
    this.systems.replaceChildren(...buttons);
  }

  private showShelf(): void {
    const { app } = this;
    const files = app.getDownloadedFilesMap();
    // The name is looked up in capitals, so the keys of the map have to be in capitals as well.
    const isOnDisk = ({ file }: CartridgeEntry) => files.has(file.toUpperCase());
    // Past `all`, an entry stays when being on disk agrees with the filter: under `missing` the
    // right side is false, so what is not on disk is shown.
    const shown = app.getCatalog().filter((entry) => {
      if (entry.sys !== app.currentSys) return false;
      return app.shelfFilter === 'all' || isOnDisk(entry) === (app.shelfFilter === 'disk');
    });
    const rows = shown.map((entry) => {
      const plastic = make('canvas', 'emu-cartridge');
      drawCartridge(plastic, entry);
      const text = make(
        'span',
        'emu-about',
        make('b', '', entry.title),
        make('span', '', `${entry.maker}, ${entry.year}`),
      );
      text.append(make('span', isOnDisk(entry) ? 'emu-file is-there' : 'emu-file', entry.file));
      const row = make('button', 'emu-row', plastic, text);
      row.type = 'button';
      row.tabIndex = -1;
      // Compares the objects themselves: a copy of the catalogue entry as `activeRom` would leave
      // no row marked.
      row.classList.toggle('is-chosen', entry === app.activeRom);
      row.addEventListener('click', () => app.loadCartridge(entry.id));
      return row;
    });
    // An empty shelf gets a sentence instead of a blank box.
    this.shelf.replaceChildren(...(rows.length ? rows : [make('p', 'emu-empty', t('emulator.emptyShelf'))]));
  }

  // ── The inspector ──

  refreshInspector(): void {
    // Fills the open page alone; the others keep their old content until their tab is chosen,
    // whose `onChange` comes back here. With no cartridge the pages stay as they are.
    const [cheats, states, about] = this.pages;
    const entry = this.app.activeRom;
    if (!entry || !cheats || !states || !about) return;
    if (this.app.inspectorTab === 'cheats') this.showCheat(cheats, entry);
    if (this.app.inspectorTab === 'states') this.showStates(states, entry);
    if (this.app.inspectorTab === 'about') this.showAbout(about, entry);
  }

  private showCheat(page: HTMLElement, { id, title }: CartridgeEntry): void {
    // Without a running core the code counts as not entered.
    const isIn = this.app.activeCore?.cheatUnlocked ?? false;
    const button = pushButton(t('emulator.enterCode'), () => this.app.unlockCheat());
    button.tabIndex = -1;
    const lamp = make('p', `emu-lamp${isIn ? ' is-on' : ''}`, t(isIn ? 'emulator.codeFound' : 'emulator.codeClosed'));
    const code = make('p', '', inLanguage(manuals[id]?.code ?? ['', '']));
    page.replaceChildren(make('b', '', title), code, lamp, button, ...this.keysOf(id));
  }

  /** What the buttons do: also beside the code, which is what a new player has before him. */
  private keysOf(id: string): Node[] {
    // A cartridge without a manual gets the heading and an empty list.
    const keys = manuals[id]?.buttons.map((pair) => make('li', '', inLanguage(pair))) ?? [];
    return [make('b', '', t('emulator.keys')), make('ul', '', ...keys)];
  }

  private showStates(page: HTMLElement, { id }: CartridgeEntry): void {
    const { app } = this;
    // The six ordinary slots come first, then those aside slots that hold something for this
    // cartridge. An ordinary slot may be empty, so `savedAt` can be undefined below.
    const rows = [...slots, ...asideSlots.filter((slot) => findSnapshot(id, slot))].map((slot) => {
      const savedAt = findSnapshot(id, slot)?.savedAt;
      const name = asideSlots.includes(slot) ? t('emulator.aside') : t('emulator.slot', slot);
      const row = make('button', 'emu-slot', make('span', '', name));
      row.append(make('span', savedAt ? '' : 'emu-none', savedAt ?? t('emulator.emptySlot')));
      row.type = 'button';
      row.tabIndex = -1;
      row.classList.toggle('is-chosen', slot === app.selectedSlot);
      row.addEventListener('click', () => {
        // A click just selects the slot; loading and saving wait for the buttons underneath.
        app.selectedSlot = slot;
        this.refreshInspector();
      });
      return row;
    });
    const act = (key: string, action: () => unknown) => {
      const button = pushButton(t(key), action);
      button.tabIndex = -1;
      return button;
    };
    page.replaceChildren(
      make('div', 'emu-slots sunken', ...rows),
      make(
        'div',
        'emu-actions',
        act('emulator.save', () => app.saveState()),
        act('emulator.load', () => app.loadState()),
        act('emulator.export', () => app.exportStateToVfs()),
        act('emulator.import', () => this.chooseFile()),
      ),
    );
  }

  private showAbout(page: HTMLElement, entry: CartridgeEntry): void {
    const { title, maker, year, sizeKB, genre, about, id } = entry;
    // The string is parsed as markup, so title, maker, genre and description pass through
    // `escape`; a `<` in a title would otherwise start a tag.
    page.innerHTML =
      `<b>${escape(title)}</b><p>${escape(inLanguage(genre))}<br>${escape(maker)}, ${year}<br>` +
      `${escape(t('emulator.kilobytes', sizeKB))}</p><p>${escape(inLanguage(about))}</p>`;
    // Comes after `innerHTML`, which replaces whatever the page held.
    page.append(...this.keysOf(id));
  }

  // ── The pad ──

  private buildPad(): void {
    const buttons = padKeys.map((key) => {
      const arrow = arrowNames[key];
      const button = make('button', `emu-key emu-key-${key}`, arrow ? '' : key.toUpperCase());
      button.type = 'button';
      button.tabIndex = -1;
      // The link between element and key: `keyOf` finds a pressed key by it, and `showPadButton`
      // finds the element to mark.
      button.dataset.key = key;
      if (arrow) showName(button, () => inLanguage(arrow), this.record.life);
      return button;
    });
    this.pad.append(make('div', 'emu-cross'), ...buttons);
    const { signal } = this.record.life;
    // The result is undefined between the keys, for instance on the cross, in spite of the cast;
    // the handler checks for that.
    const keyOf = ({ target }: Event) =>
      (target as HTMLElement).closest<HTMLElement>('[data-key]')?.dataset.key as PadKey;
    // Pressing the mouse would move the focus to the key; preventing the default leaves it where
    // it was.
    this.pad.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
    this.pad.addEventListener(
      'pointerdown',
      (event) => {
        const key = keyOf(event);
        if (!key || event.button !== 0) return;
        // From now on the pointer's events come to the pad even if it slides off, so the release
        // is not missed and the key does not stick.
        this.pad.setPointerCapture(event.pointerId);
        this.app.pressPadButton(key, true);
        // One controller for each press. A normal release brings `pointerup` and then
        // `lostpointercapture`; aborting at the first removes all three listeners, so the app
        // hears of one release. `key` is remembered from the press, whatever the pointer is over
        // by then.
        const release = new AbortController();
        const up = () => {
          release.abort();
          this.app.pressPadButton(key, false);
        };
        for (const end of ['pointerup', 'pointercancel', 'lostpointercapture']) {
          this.pad.addEventListener(end, up, { signal: release.signal });
        }
      },
      { signal },
    );
  }

  showPadButton(key: PadKey, isDown: boolean): void {
    this.pad.querySelector(`[data-key=${key}]`)?.classList.toggle('is-down', isDown);
  }
}
