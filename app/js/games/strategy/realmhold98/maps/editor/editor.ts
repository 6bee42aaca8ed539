/*
 * Holds the map being edited and turns pointer, keys and buttons into changes of it. A press in
 * down is sent to the current tool; move and up carry strokes, drags and lines to their end.
 * Before a change, snapshot writes the document down as text, and stepBack and stepForward move
 * such texts between two stacks. Palette, properties and land are given the editor itself and are
 * drawn from its public fields, so a change has to be followed by refresh or a repaint to be seen.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#lib/make.ts';
import { mapStore } from '../../front/slots.ts';
import type { UI } from '../../front/ui.ts';
import { preparePlaces } from '../../land/pictures.ts';
import { emptyArmy } from '../../rules/armies.ts';
import * as MapData from '../../rules/map-data.ts';
import * as MapFile from '../../rules/map-file.ts';
import type { FactionId, MapDocument, MapObject, Mood, PlacedHero } from '../../rules/types.ts';
import { ARTIFACTS } from '../../tables/artifacts.ts';
import { OBJ } from '../../tables/objects.ts';
import { SPELLS } from '../../tables/spells.ts';
import { askGoals, askMap, askNew, askOpen, askScenes } from './dialogs.ts';
import { EditorLand } from './land.ts';
import { renderPalette, type Tab } from './palette.ts';
import { button, note } from './parts.ts';
import { renderProperties } from './properties.ts';

/**
 * The kind decides which other fields exist, so code has to ask for it before it reads an id, a
 * value or a faction.
 */
export type Tool =
  | { kind: 'select' }
  | { kind: 'terrain' | 'field'; id: string }
  | { kind: 'road' | 'river'; v: number }
  | { kind: 'town'; faction: FactionId }
  | { kind: 'hero'; hid: string | null }
  | { kind: 'object'; t: string; unit?: string };
/**
 * pick fills only one of the two, the hero if both stand on the cell; remove looks at each on its
 * own.
 */
export interface Selection {
  obj?: MapObject;
  hero?: PlacedHero;
}
export interface Cell {
  c: number;
  r: number;
}
/**
 * The number of earlier states kept for undoing; the oldest is dropped first.
 */
const history = 40;

/** What each kind of place has before anybody has thought about it. */
export function defaultsOf(t: string): Partial<MapObject> {
  const type = OBJ[t]!;
  // Takes the first spell of the type's circle, or the first of all if the type names none. A
  // circle without spells would throw here.
  const spell = () => Object.values(SPELLS).find(({ circle }) => !type.circle || circle === type.circle)!.id;
  const quest = { kind: 'res', res: { gold: 1000 } } as const;
  // Functions and not ready values, so that no two placed objects share a quest or a reward and
  // change together.
  const byKind: Readonly<Record<string, () => Partial<MapObject>>> = {
    artifact: () => ({ art: Object.keys(ARTIFACTS)[0]! }),
    scroll: () => ({ spell: spell() }),
    shrine: () => ({ spell: spell() }),
    sealkeeper: () => ({ color: 0 }),
    sealgate: () => ({ color: 0 }),
    moongate: () => ({ moon: 'gold' }),
    quest: () => ({ quest: structuredClone(quest), reward: { gold: 1000 } }),
    questgate: () => ({ quest: structuredClone(quest) }),
    lore: () => ({ text: '' }),
    vault: () => ({ tier: 0 }),
    prison: () => ({ hid: '' }),
  };
  // A kind from the list takes its own defaults and no garrison, even if it can be held. Towns are
  // left out of the garrison rule as well.
  return byKind[type.kind]?.() ?? (type.held && t !== 'town' ? { garrison: emptyArmy() } : {});
}

/** Draws maps: the same one with which ours were drawn. */
export class Editor {
  readonly ui: UI;
  readonly element = make('div', 'realmhold98-editor');
  /**
   * Replaced as a whole by setDoc and restore, so a reference kept across either of them points
   * into a document no longer edited.
   */
  doc: MapDocument = MapFile.blank();
  /**
   * Empty until the map has a place in the store; save then gives it one.
   */
  fileId = '';
  dirty = false;
  level = 0;
  tab: Tab = 'terrain';
  tool: Tool = { kind: 'select' };
  brush = 3;
  fillMode = false;
  sel: Selection | null = null;
  /**
   * Pressed cell and present cell of a selection being moved; line holds the same for a road or
   * river not yet drawn.
   */
  dragging: { from: Cell; to: Cell } | null = null;
  line: { from: Cell; to: Cell } | null = null;
  lastCell: Cell | null = null;
  undo: string[] = [];
  redo: string[] = [];
  issues: MapFile.Issue[] = [];
  search = '';
  showGrid = false;
  placeCount = 10;
  placeMood: Mood = 'hostile';
  placeOwner = 0;
  /**
   * The closers of the open boxes, the topmost last. Escape and the boxes that rebuild themselves
   * take the last one.
   */
  readonly dialogs: (() => void)[] = [];
  private readonly life: Lifetime;
  private readonly palette = make('div', 'palette');
  private readonly properties = make('div', 'properties');
  private readonly status = make('div', 'status', 'Готово');
  private readonly title = make('div', 'title');
  private readonly levelButton: HTMLButtonElement;
  private readonly land: EditorLand;
  private readonly file = make('input');
  /**
   * Codes of the arrow keys held down; frame hands them to the land.
   */
  private readonly keys = new Set<string>();
  private isPainting = false;

  constructor(root: HTMLElement, ui: UI) {
    this.ui = ui;
    // A child lifetime lets the editor end alone: destroy removes the listeners and the element
    // while the rest of the interface lives on.
    this.life = ui.life.child();
    this.land = new EditorLand(this, this.life);
    // Made before setDoc is called at the end, because refresh writes its label.
    this.levelButton = button('Один уровень', () => this.turnLevel());
    const bar = make(
      'div',
      'bar',
      button('Новая', () => askNew(this)),
      button('Открыть', () => void askOpen(this)),
      button('Сохранить', () => void this.save()),
      button('Выгрузить', () => this.exportFile()),
      button('Загрузить файл', () => this.file.click()),
      button('Карта…', () => askMap(this)),
      button('Цели…', () => askGoals(this)),
      button('Сцены…', () => askScenes(this)),
      button('Проверить', () => this.runCheck(true)),
      button('↶', () => this.stepBack(), { title: 'Отменить (Ctrl+Z)' }),
      button('↷', () => this.stepForward(), { title: 'Вернуть (Ctrl+Y)' }),
      button('Сетка', () => {
        this.showGrid = !this.showGrid;
      }),
      this.levelButton,
      button('Играть', () => void this.play()),
      button('Выйти', () => this.leave()),
    );
    this.file.type = 'file';
    this.file.accept = '.r98m';
    this.file.hidden = true;
    this.file.addEventListener('change', () => void this.importFile());
    const right = make('div', 'right', this.land.mini, this.properties);
    this.element.tabIndex = 0;
    this.element.append(bar, this.title, this.palette, this.land.area, right, this.status, this.file);
    root.append(this.element);
    this.life.onEnd(() => this.element.remove());
    const { signal } = this.life;
    const { canvas } = this.land;
    canvas.addEventListener('pointerdown', (event) => this.down(event), { signal });
    canvas.addEventListener('pointermove', (event) => this.move(event), { signal });
    canvas.addEventListener('pointerup', () => this.up(), { signal });
    canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    this.element.addEventListener('keydown', (event) => this.key(event), { signal });
    this.element.addEventListener('keyup', ({ code }) => void this.keys.delete(code), { signal });
    // Comes after everything is built, since it draws all panels. It also gives the first document
    // the same start as a later one.
    this.setDoc(MapFile.blank());
    this.element.focus();
  }

  // ── Documents ──

  setDoc(document: MapDocument, fileId = ''): void {
    // Everything that refers to the former document is reset with it: selection, level, history,
    // issues and the land's drawings. An undo kept from before would bring back another map.
    this.doc = document;
    this.fileId = fileId;
    this.dirty = false;
    this.level = 0;
    this.sel = null;
    this.undo = [];
    this.redo = [];
    this.issues = [];
    this.tool = { kind: 'select' };
    this.lastCell = null;
    this.land.clear();
    preparePlaces(document.map.objs);
    this.say('Готово');
    this.land.scrollTo(0, 0);
    this.refresh();
  }

  confirmLoss(title: string, act: () => void): void {
    // Without unsaved changes the act runs at once; otherwise it waits for the first button, and
    // the caller has already gone on by then.
    if (!this.dirty) act();
    else
      this.dialog(title, (body) => body.append(note('Карта не сохранена. Изменения пропадут. Продолжить?')), [
        ['Продолжить', act],
        ['Отмена', () => {}],
      ]);
  }

  /** A box over everything; answers what closes it. */
  dialog(
    title: string,
    fill: (body: HTMLElement) => void,
    buttons: readonly (readonly [label: string, act: () => void])[] = [['Закрыть', () => {}]],
  ): () => void {
    const body = make('div', 'body');
    fill(body);
    const veil = make('div', 'veil');
    // Leaves the stack and gives the keyboard back to the editor, whose shortcuts listen on its
    // element.
    const close = () => {
      veil.remove();
      this.dialogs.splice(this.dialogs.indexOf(close), 1);
      this.element.focus();
    };
    const actions = make('div', 'actions');
    for (const [label, act] of buttons)
      actions.append(
        button(label, () => {
          // Closed before the act runs, so an act may open another box, which then is the topmost
          // and keeps the focus.
          close();
          act();
        }),
      );
    veil.append(make('div', 'box', make('h2', '', title), body, actions));
    this.element.append(veil);
    this.dialogs.push(close);
    veil.querySelector<HTMLElement>('input, select, textarea, button')?.focus();
    return close;
  }

  say(text: string): void {
    this.status.textContent = text;
  }

  /** Notes how it was, so that the next change can be taken back. */
  snapshot(): void {
    // A text and not a reference, since the document is changed in place. With 40 kept, the next
    // one pushes the first out.
    this.undo = [...this.undo, MapFile.write(this.doc)].slice(-history);
    // After a new change the states taken back no longer follow from the present one.
    this.redo = [];
    this.dirty = true;
  }
  /** One change that can be taken back. */
  edit(act: () => void): void {
    // The state must be written down before the act, so all changes belong inside it; one call is
    // one step of undo, however much it changes.
    this.snapshot();
    act();
    this.refresh();
  }
  private restore(text: string): void {
    this.doc = MapFile.read(text);
    // Reading makes new objects, and the old selection would point at ones that are no longer on
    // the map.
    this.sel = null;
    // The restored map may have fewer levels: from level 1 with one level left, the smaller of 1
    // and 0 is taken.
    this.level = Math.min(this.level, this.doc.map.levels - 1);
    this.land.clear();
    this.dirty = true;
    this.refresh();
  }
  stepBack(): void {
    const last = this.undo.pop();
    if (!last) return;
    // The present state goes to the other stack before it is replaced, or it could not be brought
    // back.
    this.redo.push(MapFile.write(this.doc));
    this.restore(last);
  }
  stepForward(): void {
    const next = this.redo.pop();
    if (!next) return;
    this.undo.push(MapFile.write(this.doc));
    this.restore(next);
  }

  /** Answers whether the map is kept. */
  async save(): Promise<boolean> {
    const { doc } = this;
    // Given only once, so later saves write over the same entry instead of adding more.
    this.fileId ||= `own-${Date.now()}`;
    const store = mapStore();
    try {
      await store.put({
        id: this.fileId,
        name: doc.name,
        about: doc.about,
        w: doc.map.w,
        players: doc.players.length,
        when: Date.now(),
        text: MapFile.write(doc),
      });
      // Reached only when the store has taken the map. After a failure dirty stays as it was, and
      // the answer below follows from it.
      this.dirty = false;
      this.say(
        'indexedDB' in window
          ? 'Карта сохранена. Она есть в списке сценариев.'
          : 'Карта хранится, пока вы не уйдёте. Выгрузите её в файл.',
      );
    } catch {
      this.say('Карту сохранить не удалось');
    } finally {
      store.close();
    }
    this.drawTitle();
    return !this.dirty;
  }

  exportFile(): void {
    const name = exportName(this.doc.name);
    const link = make('a');
    link.href = URL.createObjectURL(new Blob([MapFile.write(this.doc)], { type: 'application/json' }));
    link.download = name;
    link.click();
    // The address is kept for a second, as the browser may still be reading from it just after the
    // click.
    setTimeout(() => URL.revokeObjectURL(link.href), 1000);
    this.say(`Файл карты выгружен: ${name}`);
  }
  async importFile(): Promise<void> {
    const [file] = this.file.files ?? [];
    if (!file) return;
    const reading = file.text();
    // Emptied at once, or choosing the same file again would bring no change event. The file
    // itself is already being read.
    this.file.value = '';
    try {
      const document = MapFile.read(await reading);
      // Asked only after the text has proved readable, so an unreadable file neither troubles the
      // user nor touches the map.
      this.confirmLoss('Импорт', () => {
        this.setDoc(document);
        // setDoc has just marked the map as saved, but an imported one is not in the store yet.
        this.dirty = true;
        this.drawTitle();
        this.say('Карта загружена из файла. Сохраните её, чтобы она появилась в списке сценариев.');
      });
    } catch {
      this.say('Этот файл не похож на карту Realmhold 98');
    }
  }

  /** Tries the map at once; the editor stays as it is. */
  private async play(): Promise<void> {
    // Only blocking issues stop the game; mere remarks let it go on.
    if (this.runCheck(true) > 0) return;
    if (!(await this.save())) return; // Or the map would be gone with the editor.
    // Taken after saving, because a new map gets its fileId there.
    const { ui, doc, fileId } = this;
    const [{ SetupView }, { MainView }] = await Promise.all([
      import('../../land/setup-view.ts'),
      import('../../front/main-view.ts'),
    ]);
    void MainView;
    // Read before the editor is closed, so that the setup view gets the view that was there until
    // now.
    const parent = ui.view;
    ui.closeEditor();
    ui.show(
      new SetupView(ui, parent, {
        id: fileId,
        name: doc.name,
        about: doc.about || 'Ваша карта.',
        w: doc.map.w,
        players: doc.players.length,
        doc,
      }),
    );
  }
  /** The window is to be closed while the map is not saved. */
  askToLeave(close: () => void): void {
    if (this.dialogs.length > 0) return;
    this.confirmLoss('Закрыть игру', () => {
      // Cleared before closing, so that another confirmLoss on the way out does not ask the same
      // again.
      this.dirty = false;
      close();
    });
  }
  leave(): void {
    this.confirmLoss('Выход', () => this.ui.closeEditor());
  }

  // ── Painting and placing ──

  paintAt({ c, r }: Cell): void {
    // Takes no snapshot itself: down takes one when the stroke begins, and a whole stroke is
    // undone in one step.
    const { tool, doc, level, brush } = this;
    if (tool.kind === 'terrain') {
      if (this.fillMode) MapFile.fill(doc.map, level, tool.id, c, r);
      else MapFile.brush(doc.map, level, tool.id, c, r, brush);
    } else if (tool.kind === 'field') MapFile.brushField(doc.map, level, tool.id, c, r, brush);
    // Filling can reach any part of the map, so all of the land is drawn anew. A brush of 3 needs
    // only one cell around the middle.
    if (this.fillMode) this.land.clear();
    else this.land.repaint(c, r, Math.floor(brush / 2));
  }
  placeObject(t: string, { c, r }: Cell, extra: Partial<MapObject> = {}): MapObject | null {
    const why = MapFile.whyNot(this.doc, t, c, r, this.level);
    // An empty answer means that the place is free. Asked before the snapshot, so a refusal leaves
    // no step in the history.
    if (why) {
      this.say(why);
      return null;
    }
    this.snapshot();
    // What the caller gives goes over the defaults of the type.
    const { obj } = MapFile.place(this.doc, t, c, r, this.level, { ...defaultsOf(t), ...extra });
    preparePlaces([obj]);
    this.sel = { obj };
    this.refresh();
    this.say(`Поставлено: ${MapFile.objName(obj)}`);
    return obj;
  }
  private placeTown(faction: FactionId, { c, r }: Cell): void {
    const { doc, placeOwner } = this;
    // The clicked cell is two to the right of the town's corner and two below it: a click on 12,13
    // puts the corner on 10,11.
    const town = this.placeObject(
      'town',
      { c: c - 2, r: r - 2 },
      {
        faction,
        owner: -1,
        built: ['hall1', 'fort1', 'tavern', 'dwell1', 'dwell2'],
      },
    );
    const seat = doc.players[placeOwner];
    // If the chosen owner has no seat, the town stays without an owner.
    if (!town || !seat) return;
    // The first towns are homes, as long as somebody has none.
    const free = doc.players.findIndex((one) => one.town === null);
    if (free < 0) return;
    // Town and seat point at each other, so both are set. This happens after the snapshot in
    // placeObject, and one undo takes back the town together with its owner.
    town.owner = free;
    Object.assign(doc.players[free]!, { town: town.id, factions: [faction] });
    this.refresh();
  }

  private mayStand(c: number, r: number, ignored: MapObject | PlacedHero | null): string {
    // Asks for the ground of a tree, then whether one can walk there. The ignored piece is the one
    // being moved, which must not stand in its own way.
    const why = MapFile.whyNot(this.doc, 'tree', c, r, this.level, ignored);
    return why || (MapData.groundCost(this.doc.map, this.level, c, r) > 0 ? '' : 'Герой не может здесь стоять');
  }
  placeHero(hid: string | null, { c, r }: Cell): void {
    const why = this.mayStand(c, r, null);
    if (why) {
      this.say(why);
      return;
    }
    this.snapshot();
    const hero: PlacedHero = {
      owner: this.placeOwner,
      hid,
      c,
      r,
      l: this.level,
      army: [],
      arts: [],
      skills: null,
      xp: 0,
      patrol: 0,
      tag: '',
    };
    this.doc.heroes.push(hero);
    this.sel = { hero };
    this.refresh();
  }

  pick(cell: Cell): void {
    const { doc, level } = this;
    // A hero without a level counts as standing on level 0.
    const hero = doc.heroes.find((one) => (one.l ?? 0) === level && one.c === cell.c && one.r === cell.r);
    // Of several objects on the cell the one added last is taken.
    const obj = doc.map.objs.findLast(
      (one) => one.l === level && MapData.cells(one).some(({ c, r }) => c === cell.c && r === cell.r),
    );
    this.sel = hero ? { hero } : obj ? { obj } : null;
    // Every pick begins a drag; if the pointer is let go on the same cell, finishDrag finds no
    // distance and changes nothing.
    if (this.sel) this.dragging = { from: cell, to: cell };
    this.refresh();
  }
  finishDrag(): void {
    const { dragging, sel, doc, level } = this;
    this.dragging = null;
    const item = sel?.hero ?? sel?.obj;
    if (!dragging || !item) return;
    // The distance is applied, not the cell itself, so an object keeps the point it is held by:
    // grabbed at 12,13 and dropped at 15,12, a corner on 10,11 goes to 13,10.
    const [dc, dr] = [dragging.to.c - dragging.from.c, dragging.to.r - dragging.from.r];
    if (dc === 0 && dr === 0) return;
    const why = sel?.hero
      ? this.mayStand(item.c + dc, item.r + dr, item)
      : MapFile.whyNot(doc, sel!.obj!.t, item.c + dc, item.r + dr, level, item);
    if (why) this.say(why);
    else this.edit(() => Object.assign(item, { c: item.c + dc, r: item.r + dr }));
  }
  finishLine(): void {
    const { line, tool, doc, level } = this;
    this.line = null;
    // The tool may have changed while the line was being drawn; then the line is dropped.
    if (!line || (tool.kind !== 'road' && tool.kind !== 'river')) return;
    const points = [
      [line.from.c, line.from.r],
      [line.to.c, line.to.r],
    ] as const;
    this.snapshot();
    if (tool.kind === 'road') MapData.road(doc.map, level, tool.v, points);
    else MapFile.river(doc.map, level, tool.v, points);
    // One cell around each point is drawn too, so what borders on the line is renewed with it.
    for (const [c, r] of MapData.lineOf(...points)) this.land.repaint(c, r, 1);
  }

  addGuard(object: MapObject): void {
    // The guard belongs before the entrance; an object without one is guarded from its own cell.
    const door = MapData.entry(object) ?? object;
    const offsets = [
      [0, 1],
      [1, 1],
      [-1, 1],
      [1, 0],
      [-1, 0],
      [0, 2],
      [2, 1],
      [-2, 1],
      [0, -1],
    ] as const;
    // The order is the preference: right below the door first, above it last. The first cell that
    // is free and can be walked on wins.
    for (const [dc, dr] of offsets) {
      const [c, r] = [door.c + dc, door.r + dr];
      if (MapFile.whyNot(this.doc, 'monster', c, r, object.l)) continue;
      if (MapData.groundCost(this.doc.map, object.l, c, r) === 0) continue;
      this.placeObject('monster', { c, r }, { unit: 'wolves', count: 10, max: 30, mood: 'hostile' });
      return;
    }
    this.say('Рядом нет места для охраны');
  }
  remove(): void {
    const { sel, doc } = this;
    if (!sel) return;
    this.edit(() => {
      if (sel.hero) doc.heroes = doc.heroes.filter((one) => one !== sel.hero);
      if (sel.obj) {
        const { id } = sel.obj;
        doc.map.objs = doc.map.objs.filter((one) => one.id !== id);
        // Seats and linked objects hold the id, and it would point at nothing once the object is
        // gone. All of it is one step of undo.
        for (const seat of doc.players) if (seat.town === id) seat.town = null;
        for (const one of doc.map.objs) if (one.link === id) delete one.link;
      }
      this.sel = null;
    });
  }

  runCheck(isTold: boolean): number {
    this.issues = MapFile.check(this.doc);
    // Of seven issues with two blocking, the status line tells of two errors and five remarks; the
    // two are also the answer that play waits for.
    const errors = MapFile.blocking(this.issues).length;
    if (isTold)
      this.say(
        this.issues.length > 0
          ? `Проверка: ошибок ${errors}, замечаний ${this.issues.length - errors}`
          : 'Проверка: ошибок нет',
      );
    this.refresh();
    return errors;
  }

  // ── View ──

  refresh(): void {
    renderPalette(this, this.palette);
    renderProperties(this, this.properties);
    this.levelButton.textContent = this.doc.map.levels < 2 ? 'Один уровень' : this.level ? 'Подлунье' : 'Поверхность';
    this.land.refresh();
    this.drawTitle();
  }
  private drawTitle(): void {
    const { w, h } = this.doc.map;
    this.title.textContent = `${this.doc.name}${this.dirty ? ' *' : ''} · ${w} × ${h}`;
  }
  turnLevel(): void {
    // With two levels it goes from 0 to 1 and back; with one it stays at 0.
    this.level = (this.level + 1) % this.doc.map.levels;
    this.sel = null;
    this.refresh();
  }
  goTo(c: number, r: number, l?: number): void {
    // A level that the map does not have is passed over, and the view moves on the present one.
    if (l !== undefined && l >= 0 && l < this.doc.map.levels) this.level = l;
    this.land.lookAt(c, r);
    this.refresh();
  }
  frame(seconds: number): void {
    this.land.frame(seconds, this.keys);
  }

  // ── Pointer and keys ──

  private down(event: PointerEvent): void {
    this.element.focus({ preventScroll: true });
    // The right button puts any tool away and does nothing else.
    if (event.button === 2) {
      this.tool = { kind: 'select' };
      this.refresh();
      return;
    }
    const cell = this.land.cellOf(event);
    const { tool, doc } = this;
    if (event.button !== 0 || !MapData.inside(doc.map, cell.c, cell.r)) return;
    this.lastCell = cell;
    switch (tool.kind) {
      case 'select':
        this.pick(cell);
        break;
      case 'terrain':
      case 'field':
        this.snapshot();
        // A fill happens once for each press; painting on while the pointer moves is for the brush
        // alone.
        this.isPainting = !this.fillMode;
        this.paintAt(cell);
        this.drawTitle();
        break;
      case 'road':
      case 'river':
        this.line = { from: cell, to: cell };
        break;
      case 'town':
        this.placeTown(tool.faction, cell);
        break;
      case 'hero':
        this.placeHero(tool.hid, cell);
        break;
      case 'object': {
        // The clicked cell becomes the entrance: with an entry of 2,2 a click on 12,13 puts the
        // corner on 10,11.
        const [dc, dr] = OBJ[tool.t]!.entry ?? [0, 0];
        const monster = tool.unit && {
          unit: tool.unit,
          count: this.placeCount,
          max: this.placeCount * 3,
          mood: this.placeMood,
        };
        this.placeObject(tool.t, { c: cell.c - dc, r: cell.r - dr }, monster || {});
      }
    }
  }
  private move(event: PointerEvent): void {
    const cell = this.land.cellOf(event);
    if (this.dragging) this.dragging.to = cell;
    if (this.line) this.line.to = cell;
    // The left button is asked for again, so a release that the canvas never heard of does not
    // leave the brush painting.
    if (this.isPainting && event.buttons & 1) this.paintAt(cell);
  }
  private up(): void {
    this.isPainting = false;
    if (this.line) this.finishLine();
    if (this.dragging) this.finishDrag();
  }

  private key(event: KeyboardEvent): void {
    event.stopPropagation();
    const { code, ctrlKey } = event;
    // Handled before the question of text fields, so Escape closes a box even while one types in
    // it. The order is topmost box, then tool, then the editor itself.
    if (code === 'Escape') {
      const close = this.dialogs.at(-1);
      if (close) close();
      else if (this.tool.kind !== 'select') {
        this.tool = { kind: 'select' };
        this.refresh();
      } else this.leave();
      event.preventDefault();
      return;
    }
    // Letters, arrows and Delete belong to the text while one types, and an open box keeps the map
    // behind it from changing.
    if ((event.target as HTMLElement).matches('input, select, textarea') || this.dialogs.length > 0) return;
    // Codes name the place of a key, not its letter, so the shortcuts also work with a Cyrillic
    // layout.
    const deeds: Readonly<Record<string, () => void>> = {
      KeyZ: () => this.stepBack(),
      KeyY: () => this.stepForward(),
      KeyS: () => void this.save(),
    };
    if (ctrlKey && deeds[code]) {
      // Keeps the browser from doing its own work, such as saving the page on Ctrl+S.
      event.preventDefault();
      deeds[code]();
    } else if (code === 'Delete' || code === 'Backspace') this.remove();
    else if (code.startsWith('Arrow')) {
      event.preventDefault();
      this.keys.add(code);
    }
  }

  destroy(): void {
    this.life.end();
  }
}

/** A map's name as a file may be called. */
export function exportName(name: string): string {
  // Letters of all scripts and digits stay, each run of other signs becomes one underscore, and
  // those at the ends go: "Мой остров!" gives "Мой_остров", while "???" leaves nothing and becomes
  // "map".
  const clean = name.replace(/[^\p{L}\p{N}_-]+/gu, '_').replace(/^_+|_+$/g, '');
  return `${clean || 'map'}.r98m`;
}
