/*
 * Runs the setup menu from the first password prompt to the restart of the machine. Each key press
 * goes through handleKey, which picks a table of actions for the main menu or for the open page;
 * the actions change firmware.settings in memory and draw the screen again. Nothing is written to
 * the store until promptSaveAndExit, and quitting reads the stored settings back over the changed
 * ones. Questions and messages are modals of the firmware, so the work goes on in their callbacks.
 * Call enter first: until it has made a screen, draw does nothing.
 */
import '../../../css/firmware-setup.css';
import { make } from '../../lib/make.ts';
import type { BiosEngine } from '../firmware.ts';
import { soundSys } from '../sound.ts';
import { detectDrives } from './drive-detection.ts';
import { detectedDrive } from './machine.ts';
import { type MainItem, mainMenu, pageTitles, schemas } from './pages.ts';
import { type AccessLevel, hasAnyPassword, setPassword } from './passwords.ts';
import { type Arrow, countDifferences, cycled, getLockReason, moveInColumns, valueOf } from './rules.ts';
import {
  type Drive,
  defaultSettings,
  type PageId,
  readStoredSettings,
  type Settings,
  safeSettings,
  storeSettings,
} from './settings.ts';
import { clockText, drawMainMenu, drawPage } from './setup-view.ts';
import { TextScreen } from './text-screen.ts';

const themes = ['theme-blue', 'theme-amber', 'theme-green', 'theme-mono'];
/**
 * One entry for each schema; countUnsavedChanges walks this list, so a page without a schema is
 * not compared.
 */
const settingsPages = Object.keys(schemas) as PageId[];
/**
 * Loading defaults from the main menu touches these alone. The standard page stays out and gets
 * defaults only from F6 or F7 on the page itself.
 */
const featurePages = settingsPages.filter((page) => page !== 'standard');
/** What somebody may do who knows only the user's password. */
const openToUsers: readonly MainItem['id'][] = ['userPass', 'saveAndExit', 'exitNoSave'];

/** The full-screen menu in which the machine's settings are changed, by keyboard alone. */
export class SetupUtility {
  /**
   * Left column first, then right, so one index covers both. With 7 items on the left, index 7 is
   * the first item on the right; moveInColumns gets both lengths to keep to this order.
   */
  readonly mainMenuItems: readonly MainItem[] = [...mainMenu.left, ...mainMenu.right];
  accessLevel: AccessLevel = 'supervisor';
  mainMenuIndex = 0;
  /**
   * Undefined while the main menu is shown. draw, handleKey and the value actions all branch on
   * it.
   */
  activeSubmenu: PageId | undefined;
  submenuRowIndex = 0;
  /**
   * promptQuitWithoutSaving replaces the settings object of the engine, so read firmware.settings
   * afresh in each method instead of keeping a reference to it.
   */
  private readonly firmware: BiosEngine;
  private screen: TextScreen | undefined;
  /**
   * Runs only for the standard page. enter, closePage and leave each clear it.
   */
  private clock: ReturnType<typeof setInterval> | undefined;

  constructor(firmware: BiosEngine) {
    this.firmware = firmware;
  }

  enter(): void {
    const { firmware } = this;
    // TextScreen appends its element to the parent, so without emptying it first a second visit
    // would stack a new screen under the old one.
    firmware.setupScreen?.replaceChildren();
    this.screen = new TextScreen(firmware.setupScreen!);
    clearInterval(this.clock);
    this.activeSubmenu = undefined;
    this.mainMenuIndex = 0;
    firmware.applyTheme();
    // Both ways in end here: directly when there is no password, or with the level that the
    // accepted password gives. Nothing is drawn before that.
    const openAt = (level: AccessLevel) => {
      this.accessLevel = level;
      // The first item would be locked for a user, so the selection starts on one that is open to
      // that level.
      if (level === 'user') this.mainMenuIndex = this.mainMenuItems.findIndex(({ id }) => id === 'userPass');
      this.draw();
    };
    if (!hasAnyPassword()) openAt('supervisor');
    else
      firmware.promptPassword({
        title: 'Enter Password',
        cancellable: true,
        onAccepted: openAt,
        // Giving up at the password restarts the machine, just as leaving from the menu does.
        onCancel: () => this.leave(),
      });
  }

  /** The machine starts again, with the settings as they are now. */
  private leave(): void {
    clearInterval(this.clock);
    this.firmware.closeModal();
    this.firmware.setupScreen?.classList.remove('active');
    this.firmware.startPost();
  }

  private draw(): void {
    const { firmware, activeSubmenu: page, screen } = this;
    if (!screen) return;
    if (!page) drawMainMenu(screen, this.mainMenuIndex, this.isLocked);
    else {
      const specs = firmware.getEffectiveCpuSpecs();
      drawPage(screen, { page, chosen: this.submenuRowIndex, settings: firmware.settings, specs });
    }
  }

  /**
   * An arrow function in a field, because drawMainMenu receives it as a bare callback and it still
   * needs this. openItem uses the same test, so what is drawn as locked and what refuses to open
   * agree.
   */
  private readonly isLocked = ({ id }: MainItem): boolean => this.accessLevel === 'user' && !openToUsers.includes(id);

  handleKey(event: KeyboardEvent): void {
    // The table is built anew for each key press, so its closures see the current page and row.
    const keys = this.activeSubmenu ? this.pageKeys(this.activeSubmenu) : this.menuKeys();
    // Keys outside the table return before preventDefault and keep their usual effect in the
    // browser. Only own properties count, so inherited names of objects are no keys.
    if (!Object.hasOwn(keys, event.key)) return;
    event.preventDefault();
    keys[event.key]?.();
  }

  private menuKeys(): Record<string, () => void> {
    const move = (arrow: Arrow) => () => {
      const { left, right } = mainMenu;
      this.mainMenuIndex = moveInColumns(this.mainMenuIndex, arrow, left.length, right.length);
      soundSys.playBiosKeyBeep();
      this.draw();
    };
    return {
      ArrowLeft: move('ArrowLeft'),
      ArrowRight: move('ArrowRight'),
      ArrowUp: move('ArrowUp'),
      ArrowDown: move('ArrowDown'),
      Enter: () => this.openItem(this.mainMenuItems[this.mainMenuIndex]!),
      Escape: () => this.promptQuitWithoutSaving(),
      F1: () => this.renderHelpModal('GENERAL HELP', [asColumns(menuHelp)]),
      F2: () => this.cycleColorTheme(),
      F10: () => this.promptSaveAndExit(),
    };
  }

  /**
   * Every action is a closure made for this one key press; moveTo gets its target row worked out
   * beforehand from submenuRowIndex.
   */
  private pageKeys(page: PageId): Record<string, () => void> {
    const rows = schemas[page].length;
    const moveTo = (index: number) => () => {
      // Adding rows before the remainder makes the ends meet. With 5 rows, up from row 0 gives (-1
      // + 5) % 5 = 4, and down from row 4 gives (5 + 5) % 5 = 0.
      this.submenuRowIndex = (index + rows) % rows;
      soundSys.playBiosKeyBeep();
      this.draw();
    };
    const next = () => this.cycleCurrentOption(1);
    const previous = () => this.cycleCurrentOption(-1);
    return {
      ArrowUp: moveTo(this.submenuRowIndex - 1),
      ArrowDown: moveTo(this.submenuRowIndex + 1),
      Home: moveTo(0),
      End: moveTo(rows - 1),
      ArrowRight: next,
      PageUp: next,
      '+': next,
      '=': next,
      Enter: next,
      ' ': next,
      ArrowLeft: previous,
      PageDown: previous,
      '-': previous,
      Escape: () => this.closePage(),
      F1: () => this.showItemHelp(),
      F2: () => this.cycleColorTheme(),
      F5: () => this.restorePage(page),
      F6: () => this.promptLoadDefaults('BIOS', page),
      F7: () => this.promptLoadDefaults('SETUP', page),
      F10: () => this.promptSaveAndExit(),
    };
  }

  private openItem(item: MainItem): void {
    // The lock is checked here and not while moving, so a user can select a locked item but hears
    // the error beep on opening it.
    if (this.isLocked(item)) {
      soundSys.playBiosErrorBeep();
      return;
    }
    soundSys.playBiosKeyBeep();
    const { id } = item;
    // Items that do something other than open a page. An id missing from this table is taken for
    // the name of a page, so a new item needs either an action here or a schema of its own.
    const actions: Partial<Record<MainItem['id'], () => void>> = {
      loadBiosDefaults: () => this.promptLoadDefaults('BIOS'),
      loadSetupDefaults: () => this.promptLoadDefaults('SETUP'),
      supervisorPass: () => this.promptNewPassword('supervisor'),
      userPass: () => this.promptNewPassword('user'),
      hddAutoDetect: () => detectDrives(this.firmware, () => this.draw()),
      saveAndExit: () => this.promptSaveAndExit(),
      exitNoSave: () => this.promptQuitWithoutSaving(),
    };
    const act = actions[id];
    if (act) act();
    else this.openPage(id as PageId);
  }

  private openPage(page: PageId): void {
    this.activeSubmenu = page;
    this.submenuRowIndex = 0;
    this.draw();
    // Only this page shows date and time. The timer writes those two fields once a second and has
    // to be cleared on every way out of the page.
    if (page === 'standard') this.clock = setInterval(() => this.showClock(), 1000);
  }

  private closePage(): void {
    clearInterval(this.clock);
    this.activeSubmenu = undefined;
    this.draw();
  }

  private showClock(): void {
    // Writes into the fields already on the screen, found by data-key, rather than drawing the
    // whole page each second. A field that is not there is skipped.
    for (const key of ['date', 'time']) {
      const place = this.screen?.element.querySelector(`[data-key="${key}"]`);
      if (place) place.textContent = ` ${clockText(key)} `;
    }
  }

  /**
   * Inside the body the bare name means the imported function, not this field. The reason is
   * worked out from the current settings, so changing one row can lock or free another.
   */
  getLockReason = (row: (typeof schemas)[PageId][number]): string | undefined =>
    getLockReason(row, this.firmware.settings);

  cycleCurrentOption(direction: 1 | -1): void {
    const page = this.activeSubmenu;
    const row = page && schemas[page][this.submenuRowIndex];
    if (!row) return;
    if (row.readOnly || this.getLockReason(row)) {
      soundSys.playBiosErrorBeep();
      return;
    }
    soundSys.playBiosKeyBeep();
    const { settings } = this.firmware;
    const value = cycled(row.options, valueOf(settings, page, row.key), direction);
    // No next value: the setting stays as it was and nothing is drawn.
    if (value === undefined) return;
    // A drive row stores what detectedDrive returns for the chosen type, other rows store the
    // option itself.
    settings[page][row.key] = row.drive ? detectedDrive(row.key, value as Drive['type']) : value;
    this.draw();
  }

  cycleColorTheme(): void {
    const { meta } = this.firmware.settings;
    meta.colorTheme = cycled(themes, meta.colorTheme ?? 'theme-blue', 1) ?? 'theme-blue';
    this.firmware.applyTheme();
    soundSys.playBiosKeyBeep();
  }

  showItemHelp(): void {
    const row = this.activeSubmenu && schemas[this.activeSubmenu][this.submenuRowIndex];
    if (!row) return;
    const label = document.createElement('b');
    label.textContent = row.label;
    const values = row.readOnly ? 'Read only' : `Available values: ${row.options.join(', ')}`;
    const reason = this.getLockReason(row);
    this.renderHelpModal('ITEM SPECIFIC HELP', [label, row.desc, values, ...(reason ? [reason] : [])]);
  }

  renderHelpModal(title: string, content: readonly (Node | string)[]): void {
    const close = () => this.firmware.closeModal();
    this.firmware.openModal({
      title,
      content,
      look: 'help',
      buttons: [{ label: 'Close (Esc)', act: close }],
      onEnter: close,
      onEscape: close,
    });
  }

  countUnsavedChanges(): number {
    const stored = readStoredSettings();
    // Compares page by page with a fresh reading of the store and adds up the differences: 2 on
    // one page and 1 on another give 3.
    return settingsPages.reduce((sum, page) => sum + countDifferences(this.firmware.settings[page], stored[page]), 0);
  }

  promptQuitWithoutSaving(): void {
    const changes = this.countUnsavedChanges();
    const note = changes
      ? `${changes} unsaved change${changes === 1 ? '' : 's'} will be discarded`
      : 'No unsaved changes';
    // No is preselected, since yes throws the changes away. The stored settings must be back in
    // the engine before leave, because the machine restarts with whatever the engine holds.
    this.confirm('Quit Without Saving (Y/N)?', note, 'N', () => {
      this.firmware.settings = readStoredSettings();
      this.leave();
    });
  }

  promptSaveAndExit(): void {
    this.confirm('Save to CMOS and Exit (Y/N)?', 'The machine starts again with these settings', 'Y', () => {
      // When storing fails, the utility stays open with the changes still in memory, and the user
      // can try again or quit.
      if (storeSettings(this.firmware.settings)) this.leave();
      else this.tell('CMOS Write Error', 'The settings could not be stored. Nothing was changed.');
    });
  }

  promptLoadDefaults(kind: 'SETUP' | 'BIOS', page?: PageId): void {
    const note = page ? pageTitles[page] : 'All feature pages. Passwords and drives are kept';
    this.confirm(`Load ${kind} Defaults (Y/N)?`, note, 'Y', () => {
      const source = kind === 'BIOS' ? safeSettings : defaultSettings;
      // With a page, only that page is filled; without one, each feature page. The values go into
      // memory and still have to be saved.
      for (const each of page ? [page] : featurePages) this.fillPage(each, source);
      soundSys.playPostBeep();
      this.draw();
    });
  }

  private fillPage(page: PageId, source: Settings): void {
    for (const { key, drive } of schemas[page]) {
      const value = source[page][key];
      // Drives keep their values, and so does a row for which the source has none.
      if (!drive && value !== undefined) this.firmware.settings[page][key] = value as string;
    }
  }

  private restorePage(page: PageId): void {
    // Copies the stored page over the one in memory, drives included, unlike fillPage.
    Object.assign(this.firmware.settings[page], readStoredSettings()[page]);
    soundSys.playBiosKeyBeep();
    this.draw();
  }

  /** An empty password takes the old one away. */
  private promptNewPassword(level: AccessLevel): void {
    const { firmware } = this;
    const close = () => firmware.closeModal();
    const keep = async (text: string) => {
      // Wait for the result before choosing a message: hasAnyPassword below has to be asked after
      // the change to tell whether the other password remains.
      const kept = await setPassword(level, text);
      if (!kept) this.tell('CMOS Write Error', 'The password could not be stored. The old one is still in force.');
      else if (text) this.tell('Password Installed', `It is asked for ${this.whenAsked()}.`);
      else
        this.tell(
          'Password Disabled',
          hasAnyPassword() ? 'The other password is still in force.' : 'Everybody may start and set up this machine.',
        );
    };
    firmware.askForSecret(
      `New ${level === 'user' ? 'User' : 'Supervisor'} Password`,
      (first) => {
        if (!first) void keep('');
        else
          firmware.askForSecret(
            'Confirm Password',
            (second) => {
              if (first === second) void keep(first);
              else {
                soundSys.playBiosErrorBeep();
                this.tell('Password Not Changed', 'The two entries differ.');
              }
            },
            close,
          );
      },
      close,
    );
  }

  private whenAsked(): string {
    return this.firmware.settings.features.securityOption === 'System' ? 'at every start' : 'before this utility';
  }

  private tell(title: string, text: string): void {
    const close = () => this.firmware.closeModal();
    this.firmware.openModal({ title, content: [text], buttons: [{ label: 'OK', act: close }], onEnter: close });
  }

  private confirm(title: string, note: string, preselected: 'Y' | 'N', onYes: () => void): void {
    const close = () => this.firmware.closeModal();
    const yes = () => {
      // Close first, because onYes may open a modal of its own, such as the write error; closing
      // afterwards would take that one away.
      close();
      onYes();
    };
    this.firmware.openModal({
      title,
      content: [note],
      buttons: [
        { label: 'Yes', key: 'Y', act: yes },
        { label: 'No', key: 'N', act: close },
      ],
      chosen: preselected === 'Y' ? 0 : 1,
      onEscape: close,
    });
  }
}

const asColumns = (lines: readonly string[]): HTMLElement => make('span', 'bios-columns', lines.join('\n'));

/**
 * The colons line up through padding with spaces, so keep a new line to the same width before its
 * colon.
 */
const menuHelp = [
  'Arrow keys : choose an item',
  'Enter      : open it',
  'PgUp PgDn  : change a value on a page',
  'F1         : help for the chosen value',
  'F2         : change the colors of the screen',
  'F10        : save and start the machine',
  'Esc        : back, and at last out',
];
