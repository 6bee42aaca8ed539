/** The resolution at which a pixel of the machine is a pixel of the page. */
const ownWidth = 1024;

export const resolutions = ['640x480', '800x600', '1024x768', '1152x864', '1280x1024'];

export const scaleOf = (resolution: string): number => {
  const width = Number.parseInt(resolution, 10);
  return width >= 320 && width <= 4096 ? ownWidth / width : 1;
};

let scale = 1;
let isTaught = false;

/**
 * Makes every pixel of the machine larger or smaller. The browser would go on measuring pointers and rectangles in pixels
 * of the real window while elements are placed in those of the machine; so the page is taught, once, to measure in the
 * latter only, and no program needs to know.
 */
export function applyResolution(resolution: string): void {
  const wanted = scaleOf(resolution);
  if (wanted === scale) return;
  scale = wanted;
  if (!isTaught) teachMeasures();
  isTaught = true;
  document.documentElement.style.zoom = scale === 1 ? '' : String(scale);
  document.documentElement.style.setProperty('--screen-scale', String(scale));
  window.dispatchEvent(new Event('resize'));
}

function teachMeasures(): void {
  for (const name of ['clientX', 'clientY', 'pageX', 'pageY', 'x', 'y', 'movementX', 'movementY'] as const) {
    divide(MouseEvent.prototype, name);
  }
  for (const name of ['clientX', 'clientY', 'pageX', 'pageY', 'radiusX', 'radiusY'] as const) {
    divide(Touch.prototype, name);
  }
  divide(window, 'innerWidth');
  divide(window, 'innerHeight');
  for (const measured of [Element.prototype, Range.prototype]) shrinkRectangles(measured);
  for (const name of ['elementFromPoint', 'elementsFromPoint', 'caretPositionFromPoint', 'caretRangeFromPoint']) {
    enlargePoint(name);
  }
}

function divide(owner: object, name: string): void {
  const own = Object.getOwnPropertyDescriptor(owner, name);
  if (!own?.get) return;
  const read = own.get;
  Object.defineProperty(owner, name, {
    ...own,
    get() {
      const value = read.call(this);
      return this instanceof Event && !this.isTrusted ? value : value / scale; // What a program sends is in its pixels.
    },
  });
}

const shrink = ({ x, y, width, height }: DOMRect) => new DOMRect(x / scale, y / scale, width / scale, height / scale);

function shrinkRectangles(owner: Element | Range): void {
  const { getBoundingClientRect, getClientRects } = owner;
  owner.getBoundingClientRect = function () {
    const rectangle = getBoundingClientRect.call(this);
    return scale === 1 ? rectangle : shrink(rectangle);
  };
  owner.getClientRects = function () {
    const rectangles = getClientRects.call(this);
    if (scale === 1) return rectangles;
    const shrunk = [...rectangles].map(shrink);
    return Object.assign(shrunk, { item: (index: number) => shrunk[index] ?? null });
  };
}

function enlargePoint(name: string): void {
  const owner = Document.prototype as unknown as Record<string, ((x: number, y: number) => unknown) | undefined>;
  const find = owner[name];
  if (!find) return;
  owner[name] = function (this: Document, x, y) {
    return find.call(this, x * scale, y * scale);
  };
}
