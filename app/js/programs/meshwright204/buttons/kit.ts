import type { Ctx, SuiteEvent } from '../hooks.ts';
import type { Tint } from '../raster/surface.ts';
import type { Block, Button } from '../ui/block.ts';

/** How many units of a panel are seen at home. */
export const PANEL_HEIGHT = 120;

/** Place and size in a block: from the lower left, y upwards. */
export type Box = readonly [x: number, y: number, w: number, h: number];
/** A box as the fields of a button. */
export const placed = ([x, y, w, h]: Box) => ({ x, y, w, h });
/** What a number may be, as the fields of its button. */
export const within = ([min, max, step, prec]: readonly [min: number, max: number, step: number, prec: number]) => ({
  min,
  max,
  step,
  prec,
});
/** Takes a rectangle of a design grid, whose y grows downwards, into the block. */
export type Frame = (x1: number, y1: number, x2: number, y2: number) => Box;

/** A grid whose units from (left, top) on fill the panel's height. */
export function panelFrame(left: number, top: number, height: number): Frame {
  const scale = PANEL_HEIGHT / height;
  return (x1, y1, x2, y2) => [
    (x1 - left) * scale,
    PANEL_HEIGHT - (y2 - top) * scale,
    (x2 - x1) * scale,
    (y2 - y1) * scale,
  ];
}

/** Boxes under each other, seven to a panel: `const next = column(8, 130)`. */
export function column(x: number, w: number, top = 3, h = 15): () => Box {
  let y = PANEL_HEIGHT - top;
  return () => {
    y -= h + 1;
    return [x, y + 1, w, h];
  };
}

/** Cuts a box into so many equal ones beside each other. */
export function split([x, y, w, h]: Box, count: number): Box[] {
  const part = w / count;
  return Array.from({ length: count }, (_, at) => [x + Math.round(at * part), y, Math.round(part), h]);
}

/** Buttons bound to the fields of a record. */
export function panelKit(_ctx: Ctx, block: Block, frame: Frame = panelFrame(0, 0, PANEL_HEIGHT)) {
  const setter =
    <K extends PropertyKey, T>(record: Record<K, T>, field: K) =>
    (value: T) => {
      record[field] = value;
    };
  return {
    frame,
    num<K extends PropertyKey>(
      box: Box,
      label: string,
      record: Record<K, number>,
      field: K,
      min: number,
      max: number,
      step = 1,
      decimals = 0,
      tip?: string,
    ): Button {
      return block.num({
        label,
        ...placed(box),
        get: () => record[field],
        set: setter(record, field),
        min,
        max,
        step,
        prec: decimals,
        tip,
      });
    },
    sli<K extends PropertyKey>(
      box: Box,
      label: string,
      record: Record<K, number>,
      field: K,
      min: number,
      max: number,
      tip?: string,
    ): Button {
      return block.slider({
        label,
        ...placed(box),
        get: () => record[field],
        set: setter(record, field),
        min,
        max,
        tip,
      });
    },
    tog<K extends PropertyKey>(box: Box, label: string, record: Record<K, boolean>, field: K, tip?: string): Button {
      return block.tog({ label, ...placed(box), get: () => Boolean(record[field]), set: setter(record, field), tip });
    },
    menu(box: Box, menu: string, get: () => number, set: (value: number) => void, tip?: string): Button {
      return block.menu({ menu, ...placed(box), get, set, tip });
    },
    row<K extends PropertyKey, T>(
      box: Box,
      label: string,
      record: Record<K, T>,
      field: K,
      value: T,
      tip?: string,
    ): Button {
      const [x, y, w, h] = box;
      const set = setter(record, field);
      return block.add('ROW', { label, x, y, w, h, get: () => record[field], set, rowValue: value, tip });
    },
    but(box: Box, label: string, action: (event?: SuiteEvent) => void, tip?: string, colour?: Tint): Button {
      const button = block.but(label, ...box, action, tip);
      if (colour) button.col = colour;
      return button;
    },
    text<K extends PropertyKey>(
      box: Box,
      label: string,
      record: Record<K, string>,
      field: K,
      most = 80,
      tip?: string,
    ): Button {
      return block.text({
        label,
        ...placed(box),
        get: () => record[field],
        set: setter(record, field),
        maxlen: most,
        tip,
      });
    },
    /** A colour kept in three fields; pressing it opens the sliders. */
    colour<K extends PropertyKey>(
      box: Box,
      record: Record<K, number>,
      fields: readonly [K, K, K],
      tip?: string,
    ): Button {
      const [x, y, w, h] = box;
      const get = () => fields.map((field) => record[field]);
      const set = (colour: number[]) => {
        for (const [at, field] of fields.entries()) record[field] = colour[at]!;
      };
      return block.add('COL', { x, y, w, h, get, set, tip });
    },
    /** It stands on a place of the design grid, clear of the button that begins 8 units below. */
    label(x: number, y: number, text: string): Button {
      const [left, low, , height] = frame(x, y - 3, x, y + 8);
      return block.label(text, left, low, 0, height);
    },
  };
}
export type PanelKit = ReturnType<typeof panelKit>;
