/*
 * Lays out the panel in which an object's game logic is edited, and turns drags of the mouse into
 * links. `gameButtons` places the actor and property buttons and three columns of bricks, whose
 * controls write straight into the object's own records. On the way it collects the dots at the
 * ends of the links and stores them for the area in `dotsOf`. `linkEvent` searches that list, so a
 * link can be drawn only after the area has been laid out. A drag that ends on a dot goes to
 * `link`, which adds or removes a number in the `links` of the giving brick.
 */
import { capital } from '#lib/capital.ts';
import { within } from '../buttons/kit.ts';
import type { SceneObject } from '../data/types.ts';
import { viewArea } from '../edit/commands.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import type { Tint } from '../raster/surface.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { okee } from '../ui/messages.ts';
import { actuatorFields, type Field, sensorFields } from './brick-fields.ts';
import {
  type Actuator,
  type ActuatorType,
  bodyOf,
  type Controller,
  logicOf,
  newActuator,
  newController,
  newSensor,
  type Property,
  type Sensor,
  type SensorType,
} from './bricks.ts';
import { captureKey } from './capture-key.ts';
import { start } from './play.ts';

const H = 15;
const TOP = 117;
type AnyBrick = Sensor | Controller | Actuator;

/** A dot from which a link leaves, or at which it arrives, in pixels of the canvas. */
interface Dot {
  x: number;
  y: number;
  brick: AnyBrick;
  out: boolean;
}
/**
 * Weak keys let the dots go together with their area. The list is replaced at each layout, not
 * added to.
 */
const dotsOf = new WeakMap<Area, Dot[]>();

/**
 * A menu reports a position, and that position is looked up in these lists, so their order is the
 * order of the menu entries.
 */
const kinds = {
  sensor: Object.keys(sensorFields),
  controller: ['and', 'or', 'not'],
  actuator: Object.keys(actuatorFields),
};

/** One column of bricks; each begins with its type and its name. */
class Column {
  /**
   * The height of the next row. It starts at 117 - 15 = 102 and shrinks as rows are added.
   */
  y = TOP - H;
  readonly ctx: Ctx;
  readonly block: Block;
  readonly x: number;
  readonly w: number;

  constructor(ctx: Ctx, block: Block, x: number, w: number) {
    this.ctx = ctx;
    this.block = block;
    this.x = x;
    this.w = w;
  }

  head(label: string, add: () => void, tip: string): void {
    const { block, x, w, y } = this;
    block.label(label, x, y + 2);
    // The colour stays set on the block for the controls that follow, so it is put back to grey
    // after the button.
    block.col = COL.SALMON;
    block.but('Add', x + w - 40, y, 40, H, add, tip);
    block.col = COL.GREY;
    this.y -= H + 3;
  }

  /**
   * Lays out one brick, moves the column on and returns the middle of the brick's first row, where
   * its dots belong. The first brick under a head has y = 102 - 18 = 84, so the result is 91.5.
   * `brick` must be the very record that is in `list`, because deleting and changing look it up by
   * identity.
   */
  brick<T extends AnyBrick>(
    brick: T,
    list: T[],
    remake: (type: string) => T,
    colour: Tint,
    fields: readonly Field[],
  ): number {
    const { block, x, w, y } = this;
    const types = kinds[brick.kind];
    const erase = async () => {
      // The position is taken before the question is asked. If the list has shifted by the time of
      // the answer, another brick or none stands there, and nothing is deleted.
      const at = list.indexOf(brick);
      if (!(await okee(this.ctx, `Delete ${brick.name}`)) || list[at] !== brick) return;
      // Numbers of this brick in the `links` of others stay behind. Drawing and running match by
      // number, so they simply find no partner.
      list.splice(at, 1);
      this.ctx.changed();
    };
    block.but('x', x, y, 14, H, erase, 'Delete').quiet = true;
    const menu = types.map(capital).join('|');
    const change = (at: number) => {
      // A change of type makes a new record with the default fields of that type and puts it in
      // the old one's place. Number, name and fold state are carried over, so links that arrive
      // here still hold, and so are the links that leave. An actuator has no `links`; the last
      // argument is then `false`, which `Object.assign` ignores.
      const made = remake(types[at]!);
      const { id, name, show } = brick;
      Object.assign(made, { id, name, show }, 'links' in brick && { links: brick.links });
      list[list.indexOf(brick)] = made;
    };
    block.col = colour;
    block.menu({
      menu,
      x: x + 14,
      y,
      w: 74,
      h: H,
      get: () => types.indexOf(brick.type),
      set: change,
      tip: 'What it does',
    });
    const rename = (name: string) => {
      brick.name = name;
    };
    block.col = COL.GREY;
    block.text({
      label: '',
      x: x + 88,
      y,
      w: w - 88 - (fields.length > 0 ? 14 : 0),
      h: H,
      get: () => brick.name,
      set: rename,
      maxlen: 24,
      tip: 'Name',
    });
    if (fields.length > 0) {
      const fold = (on: boolean) => {
        brick.show = on;
      };
      block.tog({
        label: brick.show ? '-' : '+',
        x: x + w - 14,
        y,
        w: 14,
        h: H,
        // The label shows the state, so the toggle itself reports off, and `set` flips `show`
        // without looking at the value it is given.
        get: () => false,
        set: () => fold(!brick.show),
        tip: 'Show or hide its fields',
      });
    }
    // Taken before `y` moves on, as the dots belong beside the first row and not beside the
    // unfolded fields.
    const middle = y + H / 2;
    this.y -= H;
    if (brick.show) this.fields(brick as unknown as Record<string, never>, fields);
    this.y -= 4;
    return middle;
  }

  /**
   * Packs the fields into rows of twelve shares; a field without `w` takes a whole row. In a
   * column 220 wide, three fields of 4 shares start at 0, 73 and 147 and are each 73 wide. The
   * start is rounded from the sum of the shares, so rounding errors do not pile up along the row.
   */
  fields(record: Record<string, never>, fields: readonly Field[]): void {
    const { x, w } = this;
    let used = 0;
    for (const field of fields) {
      const share = field.w ?? 12;
      if (used + share > 12) {
        this.y -= H;
        used = 0;
      }
      this.field(record, field, x + Math.round((w * used) / 12), Math.round((w * share) / 12));
      used += share;
    }
    // A row is closed above only when the next field does not fit, so the last one, full or not,
    // is closed here. Without fields `y` stays where it is.
    if (used > 0) this.y -= H;
  }

  private field(
    record: Record<string, unknown>,
    { field, label, kind, tip, options = {}, range = [0, 1, 0.1, 2] }: Field,
    x: number,
    w: number,
  ): void {
    const { block, y, ctx } = this;
    // Getters and setters go to the record by field name when they are called, so the controls
    // keep no copy that could grow stale.
    const set = (value: unknown) => {
      record[field] = value;
    };
    if (kind === 'text') block.text({ label, x, y, w, h: H, get: () => record[field] as string, set, maxlen: 40, tip });
    else if (kind === 'tog') block.tog({ label, x, y, w, h: H, get: () => record[field] as boolean, set, tip });
    else if (kind === 'num')
      block.num({ label, x, y, w, h: H, get: () => record[field] as number, set, ...within(range), tip });
    else if (kind === 'key')
      block.but(
        `${label}${record[field]}`,
        x,
        y,
        w,
        H,
        () => captureKey(ctx, record as Record<string, string>, field),
        tip,
      );
    else if (kind === 'menu') {
      // The record stores the key of an option while the menu shows its text. Both lists come from
      // one object in the same order, so a position in one fits the other.
      const values = Object.keys(options);
      const choose = (at: number) => set(values[at]);
      block.menu({
        menu: Object.values(options).join('|'),
        x,
        y,
        w,
        h: H,
        get: () => values.indexOf(record[field] as string),
        set: choose,
        tip,
      });
    } else {
      // The array is changed in place, so it must belong to this brick alone. The label gets 40
      // units and the three numbers share the rest: with a width of 260 they start at 40, 113 and
      // 187.
      const vector = record[field] as number[];
      const part = (w - 40) / 3;
      block.label(label, x + 2, y + 3);
      for (const axis of [0, 1, 2]) {
        const put = (value: number) => {
          vector[axis] = value;
        };
        block.num({
          label: '',
          x: Math.round(x + 40 + part * axis),
          y,
          w: Math.round(part),
          h: H,
          get: () => vector[axis]!,
          set: put,
          ...within(range),
          tip: `${tip}: ${'XYZ'[axis]}`,
        });
      }
    }
  }
}

/**
 * Appended to the fields of each sensor, whatever its type. Their shares, 4 + 4 + 4, make one full
 * row.
 */
const pulses: Field[] = [
  { field: 'pulse', label: 'Repeat on', kind: 'tog', w: 4, tip: 'Tells it again and again while it is on' },
  { field: 'pulseOff', label: 'Repeat off', kind: 'tog', w: 4, tip: 'Tells it again and again while it is off' },
  { field: 'freq', label: 'f: ', kind: 'num', w: 4, tip: 'Ticks between two times', range: [0, 1000, 1, 0] },
];

function actorButtons(ctx: Ctx, block: Block, object: SceneObject): void {
  const column = new Column(ctx, block, 8, 140);
  // Gives the object a body as soon as the panel shows it, even if it is not dynamic yet.
  const body = bodyOf(object);
  const { gameflag } = object;
  const flag = (name: string, label: string, x: number, w: number, tip: string) => {
    const set = (on: boolean) => {
      gameflag[name] = on;
      // A dynamic object has to be an actor too, so switching the one on switches on the other.
      // Switching Actor off leaves `dynamic` as it was, which is why the fields below ask for
      // both.
      if (name === 'dynamic' && on) gameflag.actor = true;
    };
    block.tog({ label, x, y: column.y, w, h: H, get: () => gameflag[name] ?? false, set, tip });
  };
  flag('actor', 'Actor', 8, 70, 'Takes part in the game');
  flag('dynamic', 'Dynamic', 78, 70, 'Falls, rolls and bumps into things');
  column.y -= H;
  // The range of the mass begins at 0.01 and not at 0, because the motion actuator divides by it.
  if (gameflag.actor && gameflag.dynamic)
    column.fields(body as never, [
      {
        field: 'mass',
        label: 'Mass: ',
        kind: 'num',
        w: 6,
        tip: 'How hard it is to push',
        range: [0.01, 10_000, 0.5, 2],
      },
      {
        field: 'bounce',
        label: 'Bounce: ',
        kind: 'num',
        w: 6,
        tip: 'How much it bounces back',
        range: [0, 1, 0.05, 2],
      },
      {
        field: 'damp',
        label: 'Damp: ',
        kind: 'num',
        w: 6,
        tip: 'Share of the speed lost in a second',
        range: [0, 0.99, 0.05, 2],
      },
      {
        field: 'rotdamp',
        label: 'RotD: ',
        kind: 'num',
        w: 6,
        tip: 'Share of the turning lost in a second',
        range: [0, 0.99, 0.05, 2],
      },
      {
        field: 'friction',
        label: 'Friction: ',
        kind: 'num',
        w: 12,
        tip: 'How much it is slowed by what it slides on',
        range: [0, 10, 0.1, 2],
      },
    ]);
  column.y -= 3;
  const { props } = logicOf(object);
  column.head(
    'Properties',
    () => void props.push({ name: 'prop', type: 'int', value: '0' }),
    'A value that the object keeps',
  );
  for (const property of props) {
    propertyRow(column, property, async () => {
      // The list may change while the question is open, so the property is looked for again before
      // it is taken out.
      if (!(await okee(column.ctx, `Delete ${property.name}`)) || !props.includes(property)) return;
      props.splice(props.indexOf(property), 1);
      column.ctx.changed();
    });
  }
}

/**
 * Lays out one row whose parts, 14 + 42 + 46 + 38, fill the column's width of 140. Changing the
 * type leaves the value as it is, since it is kept as text for each type.
 */
function propertyRow(column: Column, property: Property, erase: () => void): void {
  const { block, x, y } = column;
  const types = ['bool', 'int', 'float', 'string', 'timer'] as const;
  const setType = (at: number) => {
    property.type = types[at]!;
  };
  const setName = (name: string) => {
    property.name = name;
  };
  const setValue = (value: string) => {
    property.value = value;
  };
  block.but('x', x, y, 14, H, erase, 'Delete').quiet = true;
  block.menu({
    menu: types.map(capital).join('|'),
    x: x + 14,
    y,
    w: 42,
    h: H,
    get: () => types.indexOf(property.type),
    set: setType,
    tip: 'What kind of value',
  });
  block.text({ label: '', x: x + 56, y, w: 46, h: H, get: () => property.name, set: setName, maxlen: 24, tip: 'Name' });
  block.text({
    label: '',
    x: x + 102,
    y,
    w: 38,
    h: H,
    get: () => property.value,
    set: setValue,
    maxlen: 40,
    tip: 'Value at the start',
  });
  column.y -= H;
}

/** Actor and properties, then sensors, controllers and actuators with the links between them. */
export function gameButtons(ctx: Ctx, area: Area, block: Block): void {
  const object = MW204.Buts.activeOb(ctx);
  block.col = COL.GREEN;
  block.but('PLAY', 8, 2, 140, 16, () => playFrom(ctx), 'Play the scene (P); Esc ends it');
  block.col = COL.GREY;
  // Without an active object there is still a PLAY button, but nothing to edit.
  if (!object) return;
  actorButtons(ctx, block, object);
  const { sensors, controllers, actuators } = logicOf(object);
  const { main } = ctx;
  const dots: Dot[] = [];
  // Turns units of the block into pixels of the canvas, in which both the mouse and the raster
  // count.
  const dot = (x: number, y: number, brick: AnyBrick, out: boolean) =>
    void dots.push({ x: block.px(x), y: block.py(y), brick, out });

  // The dots stand 8 units outside the columns: 166 + 220 + 8 = 394 here, 440 - 8 = 432 and 600 +
  // 8 = 608 for controllers, 654 - 8 = 646 for actuators.
  const first = new Column(ctx, block, 166, 220);
  first.head('Sensors', () => void sensors.push(newSensor(main, 'keyboard')), 'Something that the object notices');
  // Walks over a copy, so a change to the list during the loop could not make it skip a brick.
  for (const sensor of [...sensors]) {
    const fields = [...sensorFields[sensor.type], ...pulses];
    const remake = (type: string) => newSensor(main, type as SensorType) as Sensor;
    dot(394, first.brick(sensor, sensors, remake, COL.BLUE, fields), sensor, true);
  }
  const second = new Column(ctx, block, 440, 160);
  second.head('Controllers', () => void controllers.push(newController(main)), 'Decides when its actuators act');
  for (const controller of [...controllers]) {
    const remake = (type: string) => newController(main, type as Controller['type']);
    // Kept for both dots, because `brick` also adds the controls and moves the column; a second
    // call would lay the brick out twice.
    const y = second.brick(controller, controllers, remake, COL.YELLOW, []);
    dot(432, y, controller, false);
    dot(608, y, controller, true);
  }
  const third = new Column(ctx, block, 654, 260);
  third.head('Actuators', () => void actuators.push(newActuator(main, 'motion')), 'Something that the object does');
  for (const actuator of [...actuators]) {
    const remake = (type: string) => newActuator(main, type as ActuatorType) as Actuator;
    dot(646, third.brick(actuator, actuators, remake, COL.GREEN, actuatorFields[actuator.type]), actuator, false);
  }
  // The links are drawn from the same list that `linkEvent` searches, so the dots on the screen
  // are the ones that can be grabbed.
  dotsOf.set(area, dots);
  block.postDraw = (r) => drawLinks(r, dots);
}

function playFrom(ctx: Ctx): void {
  const view = viewArea(ctx);
  if (view) start(ctx, view);
}

const black = rgb(0, 0, 0);
const yellow = rgb(255, 230, 90);

/**
 * Compares each leaving dot with each arriving one and draws a line where the number is among the
 * links. The squares come afterwards so that they cover the ends of the lines.
 */
function drawLinks(r: Raster, dots: readonly Dot[]): void {
  for (const from of dots) {
    if (!from.out || !('links' in from.brick)) continue;
    for (const to of dots)
      if (!to.out && from.brick.links.includes(to.brick.id)) r.line(from.x, from.y, to.x, to.y, black);
  }
  for (const { x, y, out } of dots) {
    r.rect(x - 4, y - 4, x + 5, y + 5, black);
    r.rect(x - 3, y - 3, x + 4, y + 4, out ? yellow : rgb(200, 200, 200));
  }
}

/**
 * Reaches 8 pixels to each side, more than the square that is drawn, so a near miss still counts.
 * Where two dots are that close, the first in the list wins.
 */
const dotAt = (area: Area, { x, y }: SuiteEvent) =>
  dotsOf.get(area)?.find((dot) => Math.abs(dot.x - x) <= 8 && Math.abs(dot.y - y) <= 8);

/** A link is drawn from dot to dot; drawn once more it is taken away. */
export function linkEvent(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  const from = event.type === 'down' && event.button === 0 ? dotAt(area, event) : undefined;
  if (!from) return false;
  // The overlay reads these two variables when it draws, so a move only has to update them and ask
  // for a redraw.
  let { x, y } = event;
  const overlay = { draw: (r: Raster) => r.line(from.x, from.y, x, y, yellow) };
  ctx.openOverlay(overlay);
  ctx.modal = {
    move(now) {
      ({ x, y } = now);
      ctx.redraw(area);
      return false;
    },
    up(now) {
      ctx.closeOverlay(overlay);
      // Searched in the list as it is now, since a layout during the drag may have replaced the
      // one that `from` came from. A release beside the dots changes no link.
      const to = dotAt(area, now);
      if (to) link(from, to);
      ctx.changed();
      return true;
    },
    cancel: () => ctx.closeOverlay(overlay),
  };
  return true;
}

/**
 * Which kind each kind feeds. `link` lets no other pair through, so a sensor cannot be tied
 * straight to an actuator.
 */
const next = { sensor: 'controller', controller: 'actuator', actuator: '' };

/**
 * A drag may run either way: from a controller's arriving dot back to a sensor, the two are
 * swapped. Letting go on the dot where the drag began does nothing, as no kind feeds itself.
 */
function link(one: Dot, other: Dot): void {
  const [from, to] = one.out ? [one.brick, other.brick] : [other.brick, one.brick];
  if (!('links' in from) || next[from.kind] !== to.kind) return;
  from.links = from.links.includes(to.id) ? from.links.filter((id) => id !== to.id) : [...from.links, to.id];
}
