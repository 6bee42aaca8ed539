/*
 * Shows a tabbed drawer from which things, creatures, weather, anomalies and places can be called
 * into the running game, with a bar of switches for the player and the clock. Buttons carry a word
 * and an id in data-act, and one click listener on the box sorts them: closing and turning pages
 * are handled there, the rest goes to a table of deeds. After a click the messages are heard and
 * the drawer is drawn again, provided it is still the screen on show. The open page is kept on the
 * object, so it outlives a redraw and a reopening.
 */
import { escape } from '#lib/escape.ts';
import type { AnomalyKind, WeatherKind } from '../../records.ts';
import { spawnActor } from '../../rules/actors.ts';
import { ANOMALIES } from '../../rules/anomalies.ts';
import { addItem } from '../../rules/bag.ts';
import { startEmission } from '../../rules/emission.ts';
import { ITEMS } from '../../rules/items.ts';
import { MUTANTS, WEATHER } from '../../rules/kinds.ts';
import { setWeather } from '../../rules/weather.ts';
import type { UI } from '../../ui.ts';
import { type GlyphName, glyphUrl } from '../skin/glyphs.ts';

/**
 * The kind doubles as the page name and as the first half of a button's data-act, so a new kind
 * needs a tab, a branch in entries, an icon and a deed under the same word.
 */
interface Entry {
  kind: 'item' | 'creature' | 'weather' | 'anomaly' | 'place';
  id: string;
  name: string;
}
const people = ['loner', 'bandit', 'merc', 'military', 'zombie'] as const;
/**
 * Looked up for creatures and weather together, so ids of the two must not clash here.
 */
const names: Readonly<Record<string, string>> = {
  loner: 'Вольный',
  bandit: 'Бандит',
  merc: 'Наёмник',
  military: 'Военный',
  zombie: 'Зомбированный',
  clear: 'Ясно',
  cloudy: 'Облачно',
  fog: 'Туман',
  drizzle: 'Морось',
  rain: 'Дождь',
  storm: 'Гроза',
};
const SKY: Readonly<Record<WeatherKind, [GlyphName, string]>> = {
  clear: ['time', '#f0d060'],
  cloudy: ['sleep', '#b8b8b0'],
  fog: ['crowd', '#a8b0a8'],
  drizzle: ['bleed', '#90b0c8'],
  rain: ['bleed', '#5890c8'],
  storm: ['stamina', '#e0e060'],
};
const TRAPS: Readonly<Record<string, [GlyphName, string]>> = {
  electra: ['o_shock', '#90c8ff'],
  draught: ['w_rate', '#b0b0c0'],
  stove: ['o_burn', '#ff9040'],
  orchard: ['o_chem', '#90d050'],
  echo: ['crowd', '#c8a0d8'],
  clock: ['time', '#a0d8d8'],
  lift: ['places', '#e0d080'],
};

/** L. Ryaska's drawer: whatever the makers needed while they made it. */
export class Spawner {
  private readonly ui: UI;
  private page: Entry['kind'] = 'item';
  /**
   * Finished image addresses, keyed by kind and id together so that equal ids of two kinds don't
   * share a picture.
   */
  private readonly icons = new Map<string, string>();

  constructor(ui: UI) {
    this.ui = ui;
  }

  private entries(kind: Entry['kind']): Entry[] {
    const { world } = this.ui.game!;
    // The kind is taken from the enclosing call, so the branches below supply just ids and a way
    // to name them.
    const of = (ids: readonly string[], name: (id: string) => string) =>
      ids.map((id) => ({ kind, id, name: name(id) }));
    if (kind === 'item') return of(Object.keys(ITEMS), (id) => ITEMS[id]!.name);
    // The names table is asked first, and an id missing there is taken for a mutant. The cast to
    // 'dog' merely satisfies the type checker; any mutant id may arrive.
    if (kind === 'creature')
      return of([...Object.keys(MUTANTS), ...people], (id) => names[id] ?? MUTANTS[id as 'dog'].name);
    if (kind === 'weather') return of(Object.keys(WEATHER), (id) => names[id]!);
    if (kind === 'anomaly') return of(Object.keys(ANOMALIES), (id) => ANOMALIES[id as AnomalyKind].name);
    // An empty name falls back to the stock phrase too, which ?? would have let through.
    return of(Object.keys(world.places), (id) => world.places[id]!.name || 'Здесь ничего нет');
  }

  /** Items have icons of their own; the others' are made once. */
  spawnerIcon({ kind, id }: Pick<Entry, 'kind' | 'id'>): string {
    if (kind === 'item') return this.ui.cells.iconHTML(id);
    if (kind === 'creature') return this.ui.cells.faceHTML(id);
    const key = `${kind}:${id}`;
    // Places share one glyph. An anomaly without an entry in TRAPS still gets the warning sign,
    // while weather must be listed in SKY, which its type enforces.
    const [glyph, colour] =
      kind === 'weather'
        ? SKY[id as WeatherKind]
        : kind === 'place'
          ? (['places', '#a8d888'] as const)
          : (TRAPS[id] ?? ['warn', '#e8905a']);
    // glyphUrl runs just on the first request for a key; redrawing the page after a click reuses
    // the stored address.
    const address = this.icons.get(key) ?? glyphUrl(glyph, 32, colour);
    this.icons.set(key, address);
    return `<img src="${address}" alt="">`;
  }

  open(): void {
    const box = this.ui.sheets.screen('spawner', '', 'spawner');
    // Listening on the box and not on the buttons, because each draw replaces all the buttons.
    box.addEventListener('click', (event) => {
      const button = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-act]') : undefined;
      if (!button) return;
      // 'weather:rain' becomes the word 'weather' and the value 'rain', while 'money' has no
      // second half and gets an empty value. An id must not contain a colon, as what follows it
      // would be dropped.
      const [word, value = ''] = button.dataset.act!.split(':') as [string, string?];
      if (word === 'close') return this.ui.closePanel();
      if (word === 'page') this.page = value as Entry['kind'];
      else this.act(word, value);
      this.ui.hear();
      // Going to a place closes the panel, and other deeds may change the mode as well; drawing
      // then would put content and focus into a box that has been left.
      if (this.ui.mode === 'spawner') this.draw(box);
    });
    this.draw(box);
  }

  private draw(box: HTMLElement): void {
    const { game } = this.ui;
    const pages = { item: 'Вещи', creature: 'Жители', anomaly: 'Аномалии', weather: 'Погода', place: 'Места' } as const;
    const tabs = Object.entries(pages).map(
      ([key, name]) =>
        `<button type="button" data-act="page:${key}" class="${key === this.page ? 'on' : ''}">${name}</button>`,
    );
    const rows = this.entries(this.page).map(
      ({ kind, id, name }) =>
        `<button type="button" data-act="${kind}:${id}"><span class="pic">${this.spawnerIcon({ kind, id })}</span>${escape(name)}</button>`,
    );
    const sign = (isOn: boolean) => (isOn ? 'да' : 'нет');
    // The whole panel is rebuilt even for a switch in the bar, because the yes and no labels are
    // read from the game while the markup is made.
    this.ui.sheets.rebuild(
      box,
      `<h2>Ящик Л. Ряски</h2><nav class="tabs">${tabs.join('')}</nav><div class="page drawer">${rows.join('')}</div><footer class="bar"><button type="button" data-act="money">+5000 RU</button><button type="button" data-act="god">Бессмертие: ${sign(game!.isInvulnerable)}</button><button type="button" data-act="unseen">Невидимка: ${sign(game!.isUnseen)}</button><button type="button" data-act="hour">+3 часа</button><button type="button" data-act="emission">Выброс</button><p class="note"></p><button type="button" data-act="close">Закрыть</button></footer>`,
    );
  }

  private act(word: string, id: string): void {
    const game = this.ui.game!;
    const { player, world } = game;
    // A point the given distance along the player's gaze. At (10, 20) with a yaw of 0, a distance
    // of 9 gives (19, 20).
    const ahead = (far: number) =>
      [player.x + Math.cos(player.yaw) * far, player.y + Math.sin(player.yaw) * far] as const;
    // Built anew for each click, so the deeds close over the present player, world and id. The
    // first five need an id and the rest ignore it.
    const deeds: Record<string, () => void> = {
      item: () => {
        // Things that come in boxes arrive as a full box, others singly.
        addItem(game, id, ITEMS[id]!.box ?? 1);
        this.ui.pushMsg(`Подобрано: ${ITEMS[id]!.name}`, '#c8d0a8');
      },
      creature: () => void spawnActor(game, id as 'dog', ...ahead(14)),
      weather: () => void setWeather(game, id as WeatherKind, { instant: true }),
      anomaly: () => {
        const [x, y] = ahead(9);
        const { r } = ANOMALIES[id as AnomalyKind];
        game.anomalies.push({
          type: id as AnomalyKind,
          field: 'drawer',
          x,
          y,
          z: world.heightAt(x, y),
          r,
          state: 'idle',
          t: 0,
        });
      },
      place: () => {
        // A marker with the same id is preferred to the place's own coordinates. If no walkable
        // point is found nearby, the spot itself is used.
        const spot = world.markers[id] ?? world.places[id]!;
        const [x, y] = world.nearestWalkable(spot.x, spot.y, 30) ?? [spot.x, spot.y];
        // Height is worked out afresh for the new x and y, asking for ground from half a unit
        // above the terrain; keeping the old z would leave the player at the height of the place
        // he left.
        Object.assign(player, { x, y, z: world.groundAt(x, y, world.heightAt(x, y) + 0.5).h });
        this.ui.closePanel();
      },
      money: () => void (player.money += 5000),
      god: () => void (game.isInvulnerable = !game.isInvulnerable),
      unseen: () => void (game.isUnseen = !game.isUnseen),
      // The clock counts minutes, so 180 makes the three hours on the button.
      hour: () => void (game.time += 180),
      emission: () => startEmission(game),
    };
    // A word without a deed is ignored.
    deeds[word]?.();
  }
}
