/*
 * Ties chosen registry values to settings of the machine, in both directions. Each entry in the
 * table reads a setting in the form the registry shows and writes it back from text. MachineValues
 * remembers what each value last said: readInto refreshes the tree and that memory, and writeFrom
 * applies only what differs from it. So readInto must have run on a tree before writeFrom does, or
 * untouched values in it would count as changes and set the machine.
 */
import { hexOf } from '#lib/colour.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { resolutions } from '#shell/display/screen-size.ts';
import { getDisplaySettings } from '#shell/display/settings.ts';
import { appDialogs, type DisplaySettings } from '#shell/display.ts';
import { getEffectiveCpuSpecs } from '#shell/firmware/machine.ts';
import { readStoredSettings } from '#shell/firmware/settings.ts';
import type { MouseFacts } from '#shell/neighbours/control-panel.ts';
import { ensureRegistryKey, putNamed } from '#shell/registry/keys.ts';
import { type RegistryKey, registryKeyAt, registryRoot } from '#shell/registry.ts';
import { i18n } from '#shell/texts.ts';
import { wallpaperArt } from '#shell/wallpapers.ts';

type Data = string | number;

/** A value that says how the machine is set, and sets it when it is changed. */
interface MachineValue {
  /**
   * Joined by backslashes and without the root, which pathOf puts in front.
   */
  key: string;
  name: string;
  /** Nothing: the machine has no word on it yet, and the value stays as it is. */
  read(): Data | undefined;
  /**
   * Gets text whatever the type of the entry: a REG_DWORD of 7 arrives as "7".
   */
  write(data: string): void;
}

const display = () => getDisplaySettings();
const changeDisplay = (patch: Partial<DisplaySettings>) => void appDialogs.setDisplayEffects(patch, 'registry');

/** `#008080` is "0 128 128" here. */
const partsOf = (colour: string | undefined): string | undefined =>
  /^#[0-9a-f]{6}$/i.test(colour ?? '')
    ? [1, 3, 5].map((at) => Number.parseInt(colour?.slice(at, at + 2) ?? '', 16)).join(' ')
    : undefined;
function colourOf(parts: string): string | undefined {
  const numbers = parts.trim().split(/\s+/).map(Number);
  // "255 0 10" passes and becomes #ff000a; "255 0", "256 0 0" and "1.5 0 0" are refused.
  const isColour = numbers.length === 3 && numbers.every((part) => Number.isInteger(part) && part >= 0 && part < 256);
  return isColour ? hexOf(numbers) : undefined;
}

const desktop = 'HKEY_CURRENT_USER\\Control Panel\\Desktop';
const colours = 'HKEY_CURRENT_USER\\Control Panel\\Colors';
const mouse = 'HKEY_CURRENT_USER\\Control Panel\\Mouse';
const minefield = 'HKEY_CURRENT_USER\\Software\\Quorvex\\Minefield';

const colourValue = (name: string, field: 'bgColor' | 'windowColor'): MachineValue => ({
  key: colours,
  name,
  read: () => partsOf(display()[field]),
  // A text that is no colour changes nothing here. The readInto that saveRegistry runs afterwards
  // puts the real colour back into the tree.
  write: (data) => {
    const colour = colourOf(data);
    if (colour) changeDisplay({ [field]: colour });
  },
});

/** The colours between which the title bar of the active window runs. */
const titleValue = (name: string, at: number): MachineValue => {
  const isColour = /#[0-9a-f]{6}/gi;
  return {
    key: colours,
    name,
    read: () => partsOf(display().themeGrad.match(isColour)?.[at]),
    write: (data) => {
      const colour = colourOf(data);
      // Counts the colours as replace meets them. With `at` 1 the first colour sees 0 and stays,
      // the second sees 1 and is exchanged, and the rest of the gradient text is kept.
      let index = 0;
      if (colour)
        changeDisplay({ themeGrad: display().themeGrad.replace(isColour, (old) => (index++ === at ? colour : old)) });
    },
  };
};

/**
 * Undefined while the control panel is not there; the mouse values below then read as nothing and
 * leave the registry alone.
 */
const mouseSettings = () => window.appCPanel?.loadMouseSettings?.();
const changeMouse = (patch: Partial<MouseFacts>) => void window.appCPanel?.changeMouseSettings?.(patch);

/** Programs that keep their own records read them when they next need them. */
const recordOf = (key: string) =>
  readStored<Record<string, unknown>>(key, {}, (empty, stored) => (isRecord(stored) ? stored : empty));
/**
 * Spreads the patch over the stored record, so its other fields survive. This goes one level deep
 * only.
 */
const changeRecord = (key: string, patch: object) => void writeStored(key, { ...recordOf(key), ...patch });

function bestTime(field: string, title: string): MachineValue[] {
  const storageKey = 'orvane_minesweeper_best';
  const best = () => {
    const record = recordOf(storageKey)[field];
    return isRecord(record) ? record : {};
  };
  // Merges a second time inside the field, or writing a time would drop the name stored beside it.
  const change = (patch: object) => changeRecord(storageKey, { [field]: { ...best(), ...patch } });
  return [
    {
      key: minefield,
      name: `Best${title}`,
      read: () => (typeof best().time === 'number' ? Number(best().time) : undefined),
      // Held between 0 and 999: "1200" becomes 999, "many" becomes 0.
      write: (data) => change({ time: Math.min(999, Math.max(0, Number(data) || 0)) }),
    },
    {
      key: minefield,
      name: `Best${title}Name`,
      read: () => (typeof best().name === 'string' ? String(best().name) : undefined),
      write: (name) => change({ name }),
    },
  ];
}

const flock = 'orvane_fleecy_settings';

/** `1024x768` is "1024,768" here. */
const resolutionValue = (key: string): MachineValue => ({
  key,
  name: 'Resolution',
  read: () => display().resolution.replace('x', ','),
  write: (data) => {
    // "1024,768" becomes "1024x768", which must then be in the list; with a space after the comma
    // it is not found and nothing changes.
    const resolution = data.replace(',', 'x');
    if (resolutions.includes(resolution)) changeDisplay({ resolution });
  },
});

const values: readonly MachineValue[] = [
  resolutionValue('HKEY_LOCAL_MACHINE\\Config\\Display'),
  resolutionValue('HKEY_CURRENT_CONFIG\\Display'),
  {
    key: 'HKEY_LOCAL_MACHINE\\Config\\Display',
    name: 'BitsPerPixel',
    // parseInt stops at the first letter, so "16bit" reads as "16"; write adds the ending again.
    read: () => String(Number.parseInt(display().colorDepth, 10)),
    write: (data) => {
      const colorDepth = (['4bit', '8bit', '16bit', '32bit'] as const).find((depth) => depth === `${data}bit`);
      if (colorDepth) changeDisplay({ colorDepth });
    },
  },
  {
    key: 'HKEY_LOCAL_MACHINE\\HARDWARE\\Board\\Processor',
    name: 'MHz',
    read: () => getEffectiveCpuSpecs(readStoredSettings()).frequency,
    write: () => {}, // Only the firmware can do that.
  },
  {
    key: desktop,
    name: 'Wallpaper',
    // A wallpaper of 40 characters or more reads as nothing, so the registry keeps what it had.
    read: () => (display().wallpaper.length < 40 ? display().wallpaper : undefined),
    write: (wallpaper) => {
      if (wallpaper === 'none' || wallpaperArt.has(wallpaper)) changeDisplay({ wallpaper });
    },
  },
  {
    key: desktop,
    name: 'WallpaperStyle',
    read: () => display().wallpaperMode,
    write: (data) => {
      const wallpaperMode = (['stretch', 'center', 'tile'] as const).find((mode) => mode === data);
      if (wallpaperMode) changeDisplay({ wallpaperMode });
    },
  },
  {
    key: desktop,
    name: 'ScreenSaveMinutes',
    read: () => display().screensaverTimeout,
    // Zero and text that is no number both end as 1 minute.
    write: (data) => changeDisplay({ screensaverTimeout: Math.max(1, Math.min(999, Number(data) || 1)) }),
  },
  colourValue('Background', 'bgColor'),
  colourValue('ButtonFace', 'windowColor'),
  titleValue('ActiveTitle', 0),
  titleValue('GradientActiveTitle', 1),
  {
    key: mouse,
    name: 'DoubleClickSpeed',
    read: () => {
      const speed = mouseSettings()?.doubleClickSpeed;
      // A faster setting gives a smaller number: speed 6 shows as 500, speed 11 as 125.
      return speed === undefined ? undefined : String(950 - 75 * speed);
    },
    // Rounds to the nearest speed between 1 and 11: "400" gives 550 / 75, about 7.3, so 7, which
    // reads back as 425. Text that is no number gives 6.
    write: (data) =>
      changeMouse({ doubleClickSpeed: Math.max(1, Math.min(11, Math.round((950 - Number(data)) / 75) || 6)) }),
  },
  {
    key: mouse,
    name: 'SwapMouseButtons',
    // The check in front keeps missing settings undefined; without it they would read as "0", a
    // right-handed mouse.
    read: () => mouseSettings() && (mouseSettings()?.handedness === 'left' ? '1' : '0'),
    write: (data) => changeMouse({ handedness: data === '1' ? 'left' : 'right' }),
  },
  {
    key: mouse,
    name: 'MouseTrails',
    read: () => mouseSettings() && String(mouseSettings()?.pointerTrails ? mouseSettings()?.trailLength : 0),
    write: (data) => {
      // "1" is raised to 2 and "50" cut to 10. Zero, a negative number or plain text turns the
      // trails off and leaves the length out of the patch.
      const length = Math.min(10, Number(data) || 0);
      changeMouse(length > 0 ? { pointerTrails: true, trailLength: Math.max(2, length) } : { pointerTrails: false });
    },
  },
  {
    key: 'HKEY_CURRENT_USER\\Control Panel\\International',
    name: 'Language',
    read: () => i18n.currentLang,
    write: (language) => i18n.setLanguage(language as typeof i18n.currentLang),
  },
  {
    key: 'HKEY_LOCAL_MACHINE\\System\\Current\\Name',
    name: 'ComputerName',
    read: () => window.OrvanetShell?.computerName,
    write: (name) => {
      // A blank name is ignored; others are trimmed and cut to 15 characters.
      if (window.OrvanetShell && name.trim()) window.OrvanetShell.computerName = name.trim().slice(0, 15);
    },
  },
  {
    key: 'HKEY_LOCAL_MACHINE\\SOFTWARE\\Quorvex\\Orvane\\Version\\Sheep',
    name: 'MaxFlock',
    read: () => Number(recordOf(flock).maxSheep ?? 16),
    write: (data) => changeRecord(flock, { maxSheep: Math.max(1, Math.min(32, Number(data) || 1)) }),
  },
  ...bestTime('beginner', 'Beginner'),
  ...bestTime('intermediate', 'Intermediate'),
  ...bestTime('expert', 'Expert'),
];

const pathOf = ({ key }: MachineValue) => [registryRoot, ...key.split('\\')];

/** Keeps a registry and the settings of the machine in step. */
export class MachineValues {
  /** What the registry said when the two were last the same: only what differs from it was changed by hand. */
  private readonly known = new Map<MachineValue, string>();

  /** Writes what holds now into the registry. */
  readInto(root: RegistryKey): void {
    for (const value of values) {
      const data = value.read();
      const old = registryKeyAt(root, pathOf(value))?.values?.[value.name];
      // Compared as text, so a stored "300" and a setting of 300 count as equal. Keys are created
      // only when there is something to write.
      if (data !== undefined && String(old?.data) !== String(data)) {
        const key = ensureRegistryKey(root, pathOf(value));
        key.values ??= {};
        putNamed(key.values, value.name, { type: typeof data === 'number' ? 'REG_DWORD' : 'REG_SZ', data });
      }
      // Remembered even where the machine has no word, from the old entry, or that entry would
      // look changed at the next writeFrom.
      this.known.set(value, String(data ?? old?.data ?? ''));
    }
  }

  /** Sets the machine as the registry has been changed; answers whether anything was. */
  writeFrom(root: RegistryKey): boolean {
    // The two Resolution entries show one setting. If one is edited, only that one is listed here,
    // and the next readInto brings the other into step.
    const changed = values.flatMap((value) => {
      const entry = registryKeyAt(root, pathOf(value))?.values?.[value.name];
      const data = String(entry?.data ?? '');
      // A deleted entry is no change: it sets nothing, and readInto writes it again if the machine
      // has a word on it.
      return entry && data !== this.known.get(value) ? [{ value, data }] : [];
    });
    for (const { value, data } of changed) {
      // Noted before the write and whether or not the write accepts the data, so the same text is
      // not applied twice.
      this.known.set(value, data);
      value.write(data);
    }
    // True also when a writer refused the data; the caller then reads the real settings back over
    // it.
    return changed.length > 0;
  }
}
