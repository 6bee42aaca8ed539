/*
 * Keeps the list of saved heroes and the state of the door screen, and turns a random draft into a
 * saved sheet. Entering reads the heroes anew, then selects one or begins a draft when there are
 * none; both paths end in showRoom, which puts the sheet into a fresh showroom world. Creating and
 * deleting come back through enterFront, so the list and the place names follow what is stored.
 */
import { MAX_HEROES } from '../rules/base.ts';
import type { Look, Sheet } from '../rules/records.ts';
import { newSheet } from '../rules/sheet.ts';
import { World } from '../rules/world.ts';
import type { PathId, RaceId } from '../tables/paths.ts';
import { LOOK, PATH_IDS, RACE_IDS } from '../tables/paths.ts';
import { ZONES } from '../tables/zones.ts';
import type { UI } from '../ui.ts';
import { uiKey } from './keys.ts';
import { placeName } from './screens.ts';
import { nameError, niceName, startNames } from './texts.ts';

/** Somebody who is not quite there yet. */
interface Draft {
  name: string;
  race: RaceId;
  path: PathId;
  sex: 'f' | 'm';
  look: Look;
}
const pick = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)]!;

/** Where heroes are chosen and made. */
export class Lobby {
  readonly front: { sel: string; draft?: Draft | undefined; confirm: boolean; error?: string | undefined } = {
    sel: '',
    confirm: false,
  };
  heroes: (Sheet & { id: string })[] = [];
  readonly places = new Map<string, string>();
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** Somebody's evening is only remembered, not written. */
  get isDiskFull(): boolean {
    const { keeper, storage } = this.ui;
    return this.heroes.some(({ id }) => keeper.bookmark.waiting(id)) || storage.isWaiting?.() === true;
  }

  enterFront(mode: 'select' | 'create'): void {
    this.heroes = this.ui.keeper.heroes();
    this.places.clear();
    for (const hero of this.heroes) this.places.set(hero.id, placeName(hero));
    this.ui.comeToDoor(mode);
    Object.assign(this.front, { confirm: false, error: undefined });
    this.ui.scene.arrive({ yaw: 0, pitch: 0.1, dist: 4.2 });
    if (mode === 'select' && !this.heroes.length) {
      this.startCreate();
      return;
    }
    // The list cannot be empty here, as that case has returned above. An id in store.last that
    // belongs to no listed hero falls back to the first one.
    if (mode === 'select')
      this.select(this.heroes.find(({ id }) => id === this.ui.store.last)?.id ?? this.heroes[0]!.id);
  }
  private showRoom(sheet: Sheet): void {
    // Asked before the new world is handed over, so it compares against what was shown until now.
    // The renderer gets its zone again only when the zone or its fog distance differs.
    const isNew = this.ui.world?.state.zone !== 'showroom' || this.ui.renderer.fogFar !== ZONES.showroom!.fogFar;
    const world = new World({ zone: 'showroom' });
    world.addHero(0, { sheet });
    this.ui.look(world);
    if (isNew) this.ui.renderer.setZone(world.zone);
  }
  select(id: string): void {
    this.front.sel = id;
    const sheet = this.heroes.find((hero) => hero.id === id);
    if (sheet) this.showRoom(sheet);
  }
  startCreate(): void {
    const sex = pick(['f', 'm'] as const);
    const taken = this.heroes.map(({ name }) => name);
    const free = startNames[sex].filter((name) => !taken.includes(name));
    const any = (count: number) => Math.floor(Math.random() * count);
    // Faces share one numbering: 0 to 2 for 'f', 3 to 6 for 'm'.
    const look = {
      skin: any(4),
      hair: any(LOOK.hairs),
      hairColour: any(LOOK.hair.length),
      face: sex === 'f' ? any(3) : 3 + any(4),
      coat: any(LOOK.coat.length),
      ears: any(LOOK.ears),
      tail: any(LOOK.tails),
    };
    // When every prepared name is taken, the guest's number runs from 100 to 999.
    this.front.draft = {
      name: free.length ? pick(free) : `Гость${any(900) + 100}`,
      race: pick(RACE_IDS),
      path: pick(PATH_IDS),
      sex,
      look,
    };
    this.ui.comeToDoor('create');
    this.showDraft();
  }
  showDraft(): void {
    this.front.error = undefined;
    if (this.front.draft) this.showRoom(newSheet(this.front.draft));
  }
  createHero(): boolean {
    const { draft } = this.front;
    if (!draft) return false;
    this.front.error = nameError(
      draft.name,
      this.heroes.map(({ name }) => name),
    );
    if (this.front.error || this.heroes.length >= MAX_HEROES) return false;
    const id = this.ui.store.nextId();
    const sheet = { ...newSheet({ ...draft, name: niceName(draft.name) }), id, createdAt: Date.now() };
    // A failed save leaves the draft in place, so nothing typed is lost and the same hero can be
    // tried again.
    if (!this.ui.store.save(sheet)) {
      this.front.error = 'Герой не сохранился: на диске нет места';
      return false;
    }
    this.ui.store.setLast(id);
    this.front.draft = undefined;
    this.enterFront('select');
    this.select(id);
    return true;
  }
  deleteHero(id: string): void {
    this.ui.keeper.bookmark.finish(id);
    // The interface settings of the hero go too. A storage that throws must not keep the list from
    // being read again below.
    try {
      this.ui.storage.removeItem(uiKey(id));
    } catch {}
    this.enterFront('select');
    // After the last hero is gone enterFront has already begun a draft, and there is nobody to
    // select.
    const [first] = this.heroes;
    if (first) this.select(first.id);
  }
}
