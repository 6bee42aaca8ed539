import { followStored, layOver, readStored, writeStored } from '#lib/stored.ts';
import {
  ensureRegistryKey,
  type RegistryKey,
  type RegistryValue,
  registryKeyAt,
  registryRoot,
} from '#shell/registry/keys.ts';

export interface PinnetSettings {
  enabled: boolean;
  respondF1: boolean;
  letters: boolean;
  appReactions: boolean;
  siteReactions: boolean;
  moveAway: boolean;
  sounds: boolean;
  tipOfDay: boolean;
  annoyance: Annoyance;
  tipsMode: 'bulb' | 'balloon';
}
export type Annoyance = 'quiet' | 'normal' | 'chaos';

type Switch = {
  [Key in keyof PinnetSettings]: PinnetSettings[Key] extends boolean ? Key : never;
}[keyof PinnetSettings];

export const annoyances: readonly Annoyance[] = ['quiet', 'normal', 'chaos'];
export const actorFile = 'PINNET.ACT';

const storageKey = 'orvane_pinnet_options';
const registryPath = [registryRoot, 'HKEY_CURRENT_USER', 'Software', 'Quorvex', 'Deskwell', 'Assistant'];

/** The assistant's options, and their likeness in the registry. */
export class PinnetOptions {
  readonly defaults: Readonly<PinnetSettings> = {
    enabled: true,
    respondF1: true,
    letters: true,
    appReactions: true,
    siteReactions: true,
    moveAway: true,
    sounds: true,
    tipOfDay: true,
    annoyance: 'normal',
    tipsMode: 'bulb',
  };
  readonly registryFields: readonly (readonly [value: string, option: Switch])[] = [
    ['AsstState', 'enabled'],
    ['AsstRespondF1', 'respondF1'],
    ['AsstHelpWithLetters', 'letters'],
    ['AsstProgramTips', 'appReactions'],
    ['AsstWebTips', 'siteReactions'],
    ['AsstMoveWhenInTheWay', 'moveAway'],
    ['AsstSound', 'sounds'],
    ['AsstShowTipOfDay', 'tipOfDay'],
  ];
  private values = this.load();

  constructor() {
    followStored(storageKey, () => {
      this.values = this.load();
    });
  }

  load(): PinnetSettings {
    return readStored(storageKey, this.defaults, (defaults, stored) => this.sanitize(layOver(defaults, stored)));
  }

  private sanitize(values: PinnetSettings): PinnetSettings {
    const { defaults } = this;
    return {
      ...values,
      annoyance: annoyances.includes(values.annoyance) ? values.annoyance : defaults.annoyance,
      tipsMode: ['bulb', 'balloon'].includes(values.tipsMode) ? values.tipsMode : defaults.tipsMode,
    };
  }

  get<Key extends keyof PinnetSettings>(key: Key): PinnetSettings[Key] {
    return this.values[key];
  }

  set<Key extends keyof PinnetSettings>(key: Key, value: PinnetSettings[Key]): boolean {
    this.values = this.sanitize({ ...this.values, [key]: value });
    this.mirror();
    return writeStored(storageKey, this.values);
  }

  async openDialog(tab: 'options' | 'gallery' = 'options', actor?: string): Promise<unknown> {
    const { openOptionsDialog } = await import('./options-dialog.ts');
    return openOptionsDialog(this, tab, actor);
  }

  /** What the dialog has chosen. */
  apply(chosen: Partial<PinnetSettings>, actor?: string): void {
    const { enabled, annoyance, ...others } = chosen;
    const wasEnabled = this.values.enabled;
    for (const [key, value] of Object.entries(others)) this.set(key as keyof PinnetSettings, value);
    const pinnet = window.appPinnet;
    if (annoyance && pinnet?.setAnnoyance && annoyance !== pinnet.annoyance) pinnet.setAnnoyance(annoyance);
    else if (annoyance) this.set('annoyance', annoyance);
    if (enabled !== undefined && enabled !== wasEnabled && pinnet?.setEnabled) {
      pinnet.setEnabled(enabled, 'options');
      return;
    }
    if (actor && actor !== 'pinnet') this.trySwitch(actor);
  }

  /** Another actor never comes, but a good reason why not always does. True when it was told. */
  trySwitch(actor: string): boolean {
    return window.pinnetActors?.explainMissing(actor) ?? false;
  }

  // ── The registry ──

  registryValues(): Record<string, RegistryValue> {
    const { values } = this;
    const number = (on: boolean): RegistryValue => ({ type: 'REG_DWORD', data: on ? 1 : 0 });
    return {
      AsstFile: { type: 'REG_SZ', data: actorFile },
      AsstAnnoyance: { type: 'REG_SZ', data: values.annoyance },
      AsstTipsBulb: number(values.tipsMode === 'bulb'),
      ...Object.fromEntries(this.registryFields.map(([name, option]) => [name, number(values[option])])),
    };
  }

  /** Changes the registry where it lives now: in its editor, or on the disk. True when there is one. */
  withRegistry(change: (root: RegistryKey) => void): boolean {
    const editor = window.appRegEdit;
    if (editor?.registry) {
      change(editor.registry);
      editor.saveRegistry();
      if (editor.win && editor.el?.isConnected) editor.render();
      return true;
    }
    const stored = this.storedRegistry();
    if (!stored) return false;
    change(stored);
    writeStored('orvane_registry_data', stored);
    return true;
  }

  private storedRegistry(): RegistryKey | undefined {
    try {
      const stored = JSON.parse(localStorage.getItem('orvane_registry_data') ?? 'null');
      return stored?.keys ? stored : undefined;
    } catch {
      return undefined;
    }
  }

  mirror(): boolean {
    return this.withRegistry((root) => {
      const key = ensureRegistryKey(root, registryPath);
      key.values = { ...key.values, ...this.registryValues() };
    });
  }

  /** Takes up what somebody has changed in the registry since it last showed the options. */
  adoptRegistry(): void {
    const written = this.valuesInRegistry();
    if (!written) return;
    const take = (name: string, into: (isOn: boolean) => void) => {
      const data = written[name]?.data;
      if (typeof data === 'number') into(data !== 0);
    };
    const adopted = { ...this.values };
    for (const [name, option] of this.registryFields) {
      take(name, (isOn) => {
        adopted[option] = isOn;
      });
    }
    take('AsstTipsBulb', (isOn) => {
      adopted.tipsMode = isOn ? 'bulb' : 'balloon';
    });
    const level = annoyances.find((each) => each === written.AsstAnnoyance?.data);
    this.values = { ...adopted, annoyance: level ?? adopted.annoyance };
    writeStored(storageKey, this.values);
  }

  private valuesInRegistry(): Record<string, RegistryValue> | undefined {
    const root = window.appRegEdit?.registry ?? this.storedRegistry();
    return root && registryKeyAt(root, registryPath)?.values;
  }

  /** Puts its own file back, and tells which other one somebody had written there. */
  takeRegistryFile(): string | undefined {
    const named = this.valuesInRegistry()?.AsstFile?.data;
    this.mirror();
    return named === undefined || named === actorFile ? undefined : String(named);
  }
}

export const pinnetOptions = new PinnetOptions();

declare global {
  interface Window {
    pinnetOptions?: PinnetOptions;
  }
}
window.pinnetOptions = pinnetOptions;
