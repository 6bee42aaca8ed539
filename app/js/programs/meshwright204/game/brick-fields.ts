/*
 * Describes as plain data which controls each type of sensor and actuator offers, in the order in
 * which they are listed. Common fields are constants or come from small helper functions, and
 * single lists adapt them by spreading them into a new object. Both tables are records over the
 * type unions, so a new brick type does not compile until it has a list here, even an empty one.
 * The widths in each list fill whole rows of twelve.
 */
import type { ActuatorType, SensorType } from './bricks.ts';

/** How a field of a brick is shown; `w` is its share of a row of twelve. */
export interface Field {
  /**
   * The name of the setting that the control belongs to. Several bricks use the same name with
   * other meanings: `act` is a menu of the property, object and scene actuators, each with its own
   * options.
   */
  field: string;
  label: string;
  /**
   * The kind decides which optional parts are filled in here: menus bring options, numbers and
   * vectors bring range, and the others have neither.
   */
  kind: 'text' | 'num' | 'tog' | 'key' | 'menu' | 'vector';
  /**
   * Entries follow each other until a row is full: the radar has 12 for the property, then 3 + 4 +
   * 5. A changed width needs its neighbours adjusted so that the row still adds up to twelve.
   */
  w?: number;
  tip: string;
  /** Values and their labels, of a menu. */
  options?: Record<string, string>;
  /** Least, most, step and decimals, of a number. */
  range?: readonly [number, number, number, number];
}

/**
 * Shared by several sensors, so it must not be changed in place. A sensor that needs another width
 * or tip spreads it first, as collision does with w 9 beside a toggle of 3.
 */
const prop: Field = {
  field: 'prop',
  label: 'Prop: ',
  kind: 'text',
  w: 12,
  tip: 'Only objects with this property; empty for all',
};
/**
 * Used as it is by touch and collision, where it takes a row of its own.
 */
const material: Field = {
  field: 'material',
  label: 'Material: ',
  kind: 'text',
  w: 12,
  tip: 'Only this material; empty for all',
};
/**
 * Makes a number field of half a row, from 0.01 to 1000 in steps of 0.1 with two decimals; the
 * least value keeps a distance above zero. Where another width is wanted, w has to stand after the
 * spread, or the 6 from here would win.
 */
const distance = (field: string, label: string, tip: string): Field => ({
  field,
  label,
  kind: 'num',
  w: 6,
  tip,
  range: [0.01, 1000, 0.1, 2],
});

/**
 * `always` has an empty list because it has nothing to set. In the property sensor, value, min and
 * max are text fields and so carry no range; they fill one row as 4 + 4 + 4, below the menu and
 * the name with 5 + 7.
 */
export const sensorFields: Record<SensorType, readonly Field[]> = {
  always: [],
  keyboard: [
    { field: 'key', label: 'Key: ', kind: 'key', w: 12, tip: 'Press the button, then the key' },
    { field: 'mod1', label: 'With: ', kind: 'key', w: 6, tip: 'Another key that must be held' },
    { field: 'mod2', label: 'and: ', kind: 'key', w: 6, tip: 'One more key that must be held' },
    { field: 'allkeys', label: 'All keys', kind: 'tog', w: 6, tip: 'Any key' },
    { field: 'hold', label: 'Hold', kind: 'tog', w: 6, tip: 'Stays on until the key is pressed again' },
  ],
  touch: [material],
  collision: [
    { field: 'usemat', label: 'M/P', kind: 'tog', w: 3, tip: 'Look for a material instead of a property' },
    { ...prop, w: 9 },
    material,
  ],
  near: [
    prop,
    distance('dist', 'Dist: ', 'How near'),
    distance('reset', 'Reset: ', 'How far it must go until it counts as away'),
  ],
  radar: [
    prop,
    {
      field: 'axis',
      label: '',
      kind: 'menu',
      w: 3,
      tip: 'Where the radar looks',
      options: { X: '+X', Y: '+Y', Z: '+Z', '-X': '-X', '-Y': '-Y', '-Z': '-Z' },
    },
    { field: 'angle', label: 'Ang: ', kind: 'num', w: 4, tip: 'How wide it sees, in degrees', range: [1, 360, 1, 0] },
    { ...distance('dist', 'Dist: ', 'How far it sees'), w: 5 },
  ],
  property: [
    {
      field: 'ptype',
      label: '',
      kind: 'menu',
      w: 5,
      tip: 'What is asked of the property',
      options: { equal: 'Equal', notequal: 'Not Equal', interval: 'Interval', changed: 'Changed' },
    },
    { ...prop, w: 7, tip: 'Name of a property of this object' },
    { field: 'value', label: 'Value: ', kind: 'text', w: 4, tip: 'What it is compared with' },
    { field: 'min', label: 'Min: ', kind: 'text', w: 4, tip: 'The least value of the interval' },
    { field: 'max', label: 'Max: ', kind: 'text', w: 4, tip: 'The greatest value of the interval' },
  ],
  mouse: [
    {
      field: 'button',
      label: '',
      kind: 'menu',
      w: 12,
      tip: 'What the mouse does',
      options: { left: 'Left Button', middle: 'Middle Button', right: 'Right Button', movement: 'Movement' },
    },
  ],
};

/**
 * A vector takes a full row. Its range reaches equally far below and above zero, since the sign
 * gives the direction, and it is the same for forces, speeds and turns in degrees.
 */
const vector = (field: string, label: string, tip: string): Field => ({
  field,
  label,
  kind: 'vector',
  w: 12,
  tip,
  range: [-10_000, 10_000, 0.1, 2],
});
/**
 * The field is `target` whatever the brick does with it: an object to add or look at, the object a
 * camera follows, or the name of a camera or scene. Only the width and the tip differ.
 */
const objectName = (w: number, tip: string): Field => ({ field: 'target', label: 'OB: ', kind: 'text', w, tip });

/**
 * In the menus the key is the value and the text is only its label: the ipo value 'once' reads
 * 'Play'. Renaming a label is therefore harmless to stored settings, while renaming a key changes
 * the value itself. The motion vectors come first with a row each, and its three toggles share the
 * last row as 4 + 4 + 4.
 */
export const actuatorFields: Record<ActuatorType, readonly Field[]> = {
  motion: [
    vector('force', 'Force', 'Pushes a dynamic object'),
    vector('torque', 'Torque', 'Turns a dynamic object, rolls a ball'),
    vector('linV', 'linV', 'Speed of a dynamic object'),
    vector('dloc', 'dLoc', 'Moves the object by so much in each tick'),
    vector('drot', 'dRot', 'Turns the object by so many degrees in each tick'),
    { field: 'local', label: 'Local', kind: 'tog', w: 4, tip: "Along the object's own axes" },
    { field: 'add', label: 'Add linV', kind: 'tog', w: 4, tip: 'Adds to the speed instead of setting it' },
    { field: 'grounded', label: 'Grounded', kind: 'tog', w: 4, tip: 'Only while it stands on something' },
  ],
  ipo: [
    {
      field: 'play',
      label: '',
      kind: 'menu',
      w: 4,
      tip: 'How the curves of the object are played',
      options: { once: 'Play', back: 'Backwards', pingpong: 'Ping Pong', loop: 'Loop' },
    },
    { field: 'sta', label: 'Sta: ', kind: 'num', w: 4, tip: 'First frame', range: [1, 18_000, 1, 0] },
    { field: 'end', label: 'End: ', kind: 'num', w: 4, tip: 'Last frame', range: [1, 18_000, 1, 0] },
  ],
  property: [
    {
      field: 'act',
      label: '',
      kind: 'menu',
      w: 4,
      tip: 'What is done to the property',
      options: { assign: 'Assign', add: 'Add', toggle: 'Toggle', copy: 'Copy' },
    },
    { field: 'prop', label: 'Prop: ', kind: 'text', w: 4, tip: 'Name of a property of this object' },
    {
      field: 'value',
      label: 'Value: ',
      kind: 'text',
      w: 4,
      tip: 'The value, or the property that is copied (Ball.score: of another object)',
    },
  ],
  object: [
    {
      field: 'act',
      label: '',
      kind: 'menu',
      w: 4,
      tip: 'What is done to objects',
      options: { add: 'Add Object', end: 'End Object', track: 'Track to' },
    },
    objectName(5, 'The object that is added or looked at'),
    {
      field: 'time',
      label: 'Time: ',
      kind: 'num',
      w: 3,
      tip: 'Ticks until the new object ends; 0 for never',
      range: [0, 9999, 10, 0],
    },
    vector('speed', 'linV', 'Speed of the new object'),
  ],
  camera: [
    objectName(12, 'The object that the camera keeps in view'),
    { ...distance('height', 'Height: ', 'Height above the object'), w: 4 },
    { ...distance('min', 'Min: ', 'Least distance'), w: 4 },
    { ...distance('max', 'Max: ', 'Greatest distance'), w: 4 },
  ],
  scene: [
    {
      field: 'act',
      label: '',
      kind: 'menu',
      w: 5,
      tip: 'What happens to the game',
      options: { restart: 'Restart', quit: 'Quit', camera: 'Set Camera', scene: 'Set Scene' },
    },
    objectName(7, 'Name of the camera or of the scene'),
  ],
  sound: [
    {
      field: 'wave',
      label: '',
      kind: 'menu',
      w: 4,
      tip: 'The sound',
      options: { beep: 'Beep', jump: 'Jump', hit: 'Hit', coin: 'Coin', engine: 'Engine' },
    },
    { field: 'pitch', label: 'Pitch: ', kind: 'num', w: 4, tip: 'Higher or lower', range: [0.1, 8, 0.1, 2] },
    { field: 'volume', label: 'Vol: ', kind: 'num', w: 4, tip: 'Loudness', range: [0, 1, 0.05, 2] },
  ],
};
