/** The fire with its six places: who waits there, who is chosen, and who is about to join them. */
import { Bookmark } from '#kits/games/bookmark.ts';
import type { Panels } from '#kits/games/panels.ts';
import { createSaves } from '#kits/games/saves.ts';
import type { Stage } from '#kits/games/stage.ts';
import { isRecord } from '#lib/records.ts';
import { deserializeChar, newCharacter, saveState, serializeChar } from '../rules/character.ts';
import type { Character, ClassId, Game } from '../rules/types.ts';

type Saved = Record<string, unknown>;
const places = 6;
const isSaved = (data: unknown): data is Saved => isRecord(data) && typeof data.cls === 'string';

interface Host {
  readonly stage: Stage;
  readonly questions: Pick<Panels, 'message' | 'question'>;
  readonly g: Game | null;
  /** Leads a hero to the gate, or asks first which night he wants. */
  lead(char: Character): void;
}

export class Heroes {
  readonly bookmark: Bookmark<Saved>;
  private readonly saves = createSaves<Saved>('duskmire2', { store: 'web', slots: places, check: isSaved });
  private readonly host: Host;
  private list: (Character | undefined)[] = [];
  private at = 0;
  /** He is on his way, and no land is made for him yet. */
  private coming: Character | undefined;

  constructor(host: Host) {
    this.host = host;
    this.at = Number(this.saves.newest?.slot ?? 0);
    this.bookmark = new Bookmark(host.stage, {
      saves: this.saves,
      panels: host.questions,
      slot: () => this.at,
      here: () => {
        const { g } = host;
        const char = g?.char ?? this.coming;
        return char && { data: g ? saveState(g) : serializeChar(char), name: char.name };
      },
      open: (saved) => host.lead(deserializeChar(saved)),
    });
    this.look();
  }

  /** Who stands at the fire now. */
  look(): void {
    this.coming = undefined;
    this.list = Array.from({ length: places }, (_, slot) => {
      const saved = this.bookmark.waiting(slot) ?? this.saves.load(slot);
      return saved && deserializeChar(saved);
    });
  }

  get all(): readonly (Character | undefined)[] {
    return this.list;
  }

  get isEmpty(): boolean {
    return !this.list.some(Boolean);
  }

  get isFull(): boolean {
    return this.list.every(Boolean);
  }

  get chosen(): Character | undefined {
    return this.list[this.at];
  }

  isChosen(slot: number): boolean {
    return slot === this.at;
  }

  choose(slot: number): void {
    this.at = slot;
  }

  /** Nobody wakes the fallen. */
  goOn(): void {
    if (this.chosen && !this.chosen.fallen) this.bookmark.goOn(this.at);
  }

  /** From now on it is he who is kept. */
  follow(char: Character): void {
    this.coming = char;
    this.bookmark.keep();
  }

  join(char: Character): void {
    this.look(); // Another window may have led somebody to the fire.
    const free = this.list.findIndex((one) => !one);
    if (free < 0) return;
    this.at = free;
    this.host.lead(char);
  }

  forget(): void {
    const name = this.chosen?.name;
    this.look();
    // Somebody else may sit there by now.
    if (this.chosen?.name === name) this.bookmark.finish(this.at);
    this.look();
    this.at = Math.max(0, this.list.findIndex(Boolean));
  }
}

const names: Readonly<Record<ClassId, readonly string[]>> = {
  paladin: ['Гена', 'Всеволод', 'Добромир'],
  necromancer: ['Аркадий', 'Мортимер', 'Игнат'],
  sorceress: ['Света', 'Изольда', 'Аглая'],
  barbarian: ['Бурдюк', 'Хруст', 'Ярослав'],
  huntress: ['Рогнеда', 'Злата', 'Ольха'],
  druid: ['Пахом', 'Мирослав', 'Корень'],
  knight: ['Родион', 'Ланцет', 'Велимир'],
};

/** Who is being made: a class, a name, and how many lives. */
export class Newcomer {
  private ownName: string | undefined;
  private usualName = names.paladin[0]!;
  private now: { cls: ClassId; isMortal: boolean } = { cls: 'paladin', isMortal: false };

  get cls(): ClassId {
    return this.now.cls;
  }

  get isMortal(): boolean {
    return this.now.isMortal;
  }

  get name(): string {
    return this.ownName ?? this.usualName;
  }

  choose(cls: ClassId): void {
    this.now.cls = cls;
    this.usualName = names[cls][Math.floor(Math.random() * 3)]!;
  }

  rename(name: string): void {
    if (name) this.ownName = name;
  }

  turnMortal(): void {
    this.now.isMortal = !this.now.isMortal;
  }

  /** The next one begins with a class, a usual name and many lives. */
  make(): Character {
    const char = newCharacter(this.cls, this.name.trim(), this.isMortal);
    this.now.isMortal = false;
    this.ownName = undefined;
    return char;
  }
}
