/*
 * Fills the calculator's window and turns clicks, keyboard input, menu choices and pasted text
 * into calls on the shared AppCalculator, which holds the number, mode, base and settings. Control
 * goes round in a circle: press changes the calculator and calls app.refresh, and show, registered
 * through app.follow, copies the calculator's state back into the display, the marks and the
 * buttons. The controls are made anew by build when the mode, base or language changes, because
 * these decide which keys, choices and labels exist. After building, fit makes the window match
 * its new contents.
 */
import './calculator.css';
import { checkBox, optionButtons } from '#shell/controls/form.ts';
import { make, setTip } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { copyText, readCopiedText } from '#shell/desktop/text-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppCalculator } from './calculator.ts';
import { isOffered, keyFor, keys, keysOf, layouts } from './keys.ts';
import type { Base } from './numbers.ts';
import type { Angle } from './operations.ts';
import { openStatistics, statisticsId } from './statistics-window.ts';

/**
 * The values are the names that press accepts. It reads the base from the digits after "base", so
 * the prefix must stay four letters long.
 */
const bases = { F5: 'base16', F6: 'base10', F7: 'base8', F8: 'base2' } as const;
/**
 * F2 to F4 serve twice: they choose angles in base 10 and word sizes in the other bases, as the
 * two groups of options do.
 */
const angles = { F2: 'deg', F3: 'rad', F4: 'grad' } as const;
const wordSizes = { F2: '32', F3: '16', F4: '8' } as const;
const flash = 90;
/**
 * Text fields keep their own typing. Check boxes and radio buttons are left out, so that the
 * calculator's keys still work after one of them has been clicked.
 */
const fieldOfText = 'input:not([type="checkbox"], [type="radio"]), textarea, [contenteditable]';

/** The calculator's keys and display. */
export class CalculatorPanel {
  private readonly app: AppCalculator;
  private readonly window: WindowRecord;
  private readonly sheet = make('div', 'calc-sheet');
  private readonly display = make('output', 'calc-display');
  private readonly brackets = make('span', 'calc-mark');
  private readonly memory = make('span', 'calc-mark');
  /**
   * Holds the buttons of the current layout by key name. Keyboard input looks a key up here, so a
   * key without a button in this mode is not pressed.
   */
  private buttons = new Map<string, HTMLButtonElement>();
  private switches = new Map<'inv' | 'hyp', HTMLInputElement>();

  constructor(app: AppCalculator, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life, body } = window;
    body.append(make('div', 'calc', menuBar({ shortcuts: true, menus: () => this.menus() }, life).element, this.sheet));
    showInLanguage(life, () => {
      winManager.setTitle(window.id, t('calc.title'));
      this.build();
    });
    // Listening on the document lets keys work wherever the focus is. The life's signal takes the
    // listener off again.
    document.addEventListener('keydown', (event) => this.pressByKeyboard(event), { signal: life.signal });
    app.follow(() => this.show(), life);
    // The statistics window works on this calculator's numbers and must not outlive it.
    life.onEnd(() => winManager.closeWindow(statisticsId));
  }

  private build(): void {
    const { app, sheet } = this;
    // Without new maps, keys of the previous mode would stay known to the keyboard and to show.
    this.buttons = new Map();
    this.switches = new Map();
    const isScientific = app.mode === 'scientific';
    const erasers = make('div', 'calc-erasers', ...['back', 'ce', 'c'].map((name) => this.button(name)));
    const rows = layouts[app.mode].flat().map((name) => this.button(name));
    sheet.className = `calc-sheet is-${app.mode}`;
    sheet.replaceChildren(
      this.display,
      ...(isScientific ? [this.choices()] : []),
      make('div', 'calc-row', ...(isScientific ? [this.switchBoxes(), this.brackets] : []), this.memory, erasers),
      make('div', 'calc-keys', ...rows),
    );
    // Both calls need the finished sheet: show sets the disabled state of the new buttons, and fit
    // measures the new layout.
    this.show();
    this.fit();
  }

  private button(name: string): HTMLButtonElement {
    const { label, kind, about } = keys[name]!;
    // The decimal key shows the user's separator but stays registered under ".".
    const button = make('button', `calc-key is-${kind}`, name === '.' ? this.app.separators[1] : label);
    button.type = 'button';
    button.tabIndex = -1;
    if (about) setTip(button, inLanguage(about));
    button.addEventListener('mousedown', (event) => event.preventDefault()); // Enter is "equals", not this button.
    button.addEventListener('click', () => this.press(name));
    this.buttons.set(name, button);
    return button;
  }

  private choices(): HTMLElement {
    const { app } = this;
    const numbers = optionButtons(
      [
        ['base16', 'Hex'],
        ['base10', 'Dec'],
        ['base8', 'Oct'],
        ['base2', 'Bin'],
      ],
      `base${app.base}`,
      (base) => this.press(base),
    );
    // The second group depends on the base, which is why a change of base needs a new build and
    // not just show.
    const units =
      app.base === 10
        ? optionButtons(
            [
              ['deg', t('calc.degrees')],
              ['rad', t('calc.radians')],
              ['grad', t('calc.grads')],
            ],
            app.angle,
            (angle) => this.press(angle),
          )
        : optionButtons(
            [
              ['32', t('calc.bits', 32)],
              ['16', t('calc.bits', 16)],
              ['8', t('calc.bits', 8)],
            ],
            String(app.wordSize),
            (bits) => this.setWordSize(bits),
          );
    return make('div', 'calc-row', make('div', 'calc-group', ...numbers), make('div', 'calc-group is-wide', ...units));
  }

  private switchBoxes(): HTMLElement {
    const boxes = (['inv', 'hyp'] as const).map((name) => {
      const { element, input } = checkBox(name === 'inv' ? 'Inv' : 'Hyp', this.app[name], () => this.press(name));
      this.switches.set(name, input);
      return element;
    });
    return make('div', 'calc-group', ...boxes);
  }

  private setWordSize(bits: string): void {
    this.app.setWordSize(Number(bits));
    this.app.refresh();
  }

  /** Switches and choices have keys of their own; every other one goes to the calculator. */
  press(name: string): void {
    const { app } = this;
    if (name === 'inv' || name === 'hyp') app[name] = !app[name];
    else if (Object.values<string>(bases).includes(name)) {
      // "base16" becomes "16" and then 16.
      app.setBase(Number(name.slice(4)) as Base);
      this.build();
      // The build has thrown away the radio button that had the focus. The bases come first in the
      // sheet, so the first checked input is the new base.
      this.sheet.querySelector<HTMLInputElement>('input:checked')?.focus();
    } else if (Object.values<string>(angles).includes(name)) {
      if (app.base === 10) app.angle = name as Angle;
    } else if (name === 'sta') openStatistics(app, this.window);
    else app.press(name);
    app.refresh();
  }

  private show(): void {
    const { app } = this;
    this.display.value = app.displayText;
    this.memory.textContent = app.memory === 0 ? '' : 'M';
    // Two open brackets are shown as "(=2".
    this.brackets.textContent = app.parens.length === 0 ? '' : `(=${app.parens.length}`;
    const hasStatistics = winManager.hasWindow(statisticsId);
    for (const [name, button] of this.buttons) button.disabled = !isOffered(name, app, hasStatistics);
    for (const [name, input] of this.switches) input.checked = app[name];
  }

  /** The window is as large as its keys, and stays on the page with all of them. */
  private fit(): void {
    const { element, body } = this.window;
    const content = body.firstElementChild as HTMLElement;
    const [width, height] = [content.offsetWidth + 6, content.offsetHeight + 25];
    // Contents that are not laid out measure 0, and the window would shrink to the added margins.
    if (!content.offsetWidth) return;
    Object.assign(element.style, {
      width: `${width}px`,
      height: `${height}px`,
      minWidth: `${width}px`,
      minHeight: `${height}px`,
    });
    // On a page 1024 wide, a window of 260 may start at 760 at most, so one at 800 moves to 760.
    // On a very narrow page the limit is 0.
    const furthest = Math.max(0, document.documentElement.clientWidth - 4 - width);
    if (element.offsetLeft > furthest) element.style.left = `${furthest}px`;
  }

  private pressByKeyboard(event: KeyboardEvent): void {
    const { app } = this;
    const isForField = event.target instanceof Element && event.target.matches(fieldOfText);
    if (event.defaultPrevented || isForField || !winManager.isTopWindow(this.window.id)) return;
    // Outside base 10 the angles are left out, so that F2 to F4 fall through to the word sizes.
    const choices: Record<string, string> = { ...bases, ...(app.base === 10 ? angles : {}) };
    const name = app.mode === 'scientific' ? (choices[event.key] ?? keyFor(event, app)) : keyFor(event, app);
    const bits = app.mode === 'scientific' && app.base !== 10 && wordSizes[event.key as keyof typeof wordSizes];
    const button = this.buttons.get(name ?? '');
    // Bases, angles, Inv and Hyp have no entry in buttons, so they are let through separately.
    const isSwitch = app.mode === 'scientific' && (choices[event.key] || name === 'inv' || name === 'hyp');
    // Leaving before preventDefault keeps unused keys working for the browser.
    if (!bits && !isSwitch && !button) return;
    event.preventDefault();
    if (bits) {
      this.setWordSize(bits);
      this.build();
      return;
    }
    // A disabled key is still swallowed here, but presses nothing.
    if (button?.disabled) return;
    button?.classList.add('is-pressed');
    // The callback holds the button itself, so a build in the meantime does no harm.
    this.window.life.after(flash, () => button?.classList.remove('is-pressed'));
    this.press(name!);
    // Radio buttons are set when they are made and show does not touch them, so a choice by
    // keyboard needs a build.
    if (isSwitch) this.build();
  }

  /**
   * A point without digits after it is dropped: "12." is copied as "12".
   */
  private readonly copy = (): void => copyText(this.app.displayText.replace(/[.,]$/, ''), t('calc.title'));

  /**
   * Group separators must go before the point is changed. With "." for groups and "," as the
   * point, "1.234,5" becomes "1234.5"; in the other order both dots would be lost. The keys go
   * straight to the calculator, with one refresh at the end.
   */
  private readonly paste = async (): Promise<void> => {
    const [group, point] = this.app.separators;
    const text = (await readCopiedText()).replaceAll(group, '').replaceAll(point, '.').replace(/\s/g, '');
    for (const key of keysOf(text.toUpperCase(), this.app.base)) this.app.press(key);
    this.app.refresh();
  };

  private menus() {
    const { app } = this;
    const mode = (name: AppCalculator['mode']): MenuItem => ({
      label: t(`calc.${name}`),
      checked: app.mode === name && 'dot',
      // The other mode has other keys, so the sheet is built again; build also calls show.
      action: () => {
        app.setMode(name);
        this.build();
      },
    });
    return [
      {
        label: t('menu.edit'),
        items: () => [
          { label: t('menu.copy'), shortcut: 'Ctrl+C', action: this.copy },
          { label: t('menu.paste'), shortcut: 'Ctrl+V', action: this.paste },
        ],
      },
      {
        label: t('menu.view'),
        items: () => [
          mode('standard'),
          mode('scientific'),
          { separator: true },
          {
            label: t('calc.grouping'),
            checked: app.grouping,
            action: () => {
              app.grouping = !app.grouping;
              app.refresh();
            },
          },
        ],
      },
      {
        label: t('menu.help'),
        // Here window is the browser's global object, not the record in this.window.
        items: () => [
          { label: t('calc.help'), action: () => window.appDialogs?.openHelp('calculator') },
          { separator: true },
          {
            label: t('menu.about'),
            action: () =>
              dialogs.alert(t('calc.about'), t('calc.title'), { icon: 'calculator', parent: this.window.id }),
          },
        ],
      },
    ];
  }
}
