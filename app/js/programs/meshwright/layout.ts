/** What stands in the buttons of each context: `action: label`, and numbers of the active object. */
export const contexts = {
  object: ['add: Add', 'duplicate: Copy', 'erase: Erase', 'undo: Undo', 'next: Next Object'],
  edit: [
    'extrude: Extrude',
    'border: Border',
    'all: All',
    'vertices: Vertices',
    'faces: Faces',
    'subdivide: Subdivide',
    'face: Make Face',
    'erase: Erase',
    'undo: Undo',
  ],
  view: ['front: Front', 'right: Right', 'top: Top', 'free: Free View', 'perspective: Perspective', 'home: Home'],
  render: ['render: Render', 'picture: Save Picture', 'export: Save Mesh', 'open: Open Mesh'],
} as const;
export type Context = keyof typeof contexts;

/** These need a mesh that is being edited. */
export const editOnly: readonly string[] = ['extrude', 'border', 'all', 'vertices', 'faces', 'subdivide', 'face'];

/**
 * Each name is both a property of a model object and a `data-field` value; with a capital it also
 * becomes a label, so `loc` gives `Loc`.
 */
export const fields = ['loc', 'rot', 'size'] as const;

const button = (text: string): string => {
  // `face: Make Face` splits into the action `face` and the label `Make Face`. A second `: ` in an
  // entry would cut its label short, as only two parts are taken.
  const [action, label] = text.split(': ');
  return `<button type="button" data-action="${action}" data-label="${label}"></button>`;
};

const numbers = fields
  .map((field) => {
    // `data-axis` holds the place in a vector, not the letter: Y of `rot` is field `rot`, axis 1.
    const inputs = ['X', 'Y', 'Z'].map(
      (axis, at) => `<input data-field="${field}" data-axis="${at}" aria-label="${field} ${axis}" spellcheck="false">`,
    );
    return `<span data-label="${field.charAt(0).toUpperCase()}${field.slice(1)}"></span>${inputs.join('')}`;
  })
  .join('');

const panels = Object.entries(contexts).map(([name, buttons]) => {
  // Only the `object` panel gets the nine number inputs, three for each field.
  const rest = name === 'object' ? `<div class="meshwright-numbers">${numbers}</div>` : '';
  return `<div class="meshwright-panel" data-panel="${name}"><div>${buttons.map(button).join('')}</div>${rest}</div>`;
});

/**
 * A context button and its panel share one name, in `data-context` and `data-panel`. With
 * `tabindex="-1"` the view can take focus from code but is no stop for the Tab key.
 */
export const markup = `
  <div class="meshwright-bar">
    <span data-label="MESHWRIGHT 1.60"></span>
    <button type="button" data-action="mode"></button>
    <button type="button" data-action="shading"></button>
    <span class="meshwright-count"></span>
  </div>
  <div class="meshwright-view" tabindex="-1"><canvas></canvas><canvas class="meshwright-render" width="320" height="240" hidden></canvas></div>
  <div class="meshwright-contexts">
    ${Object.keys(contexts)
      .map((name) => `<button type="button" data-context="${name}" data-label="${name.toUpperCase()}"></button>`)
      .join('')}
  </div>
  ${panels.join('')}
  <div class="meshwright-status"></div>`;
