import type { Alignment, Attributes, Box, Child, Face, Snapshot, Style, TreeNode } from '../tree.ts';

export interface SnapshotOptions {
  /** The most elements and characters that are taken over. */
  readonly budget?: number;
  readonly textBudget?: number;
  /** What a page says to those who run no scripts is left out. */
  readonly javascript?: boolean;
}

/** Calls `pageSnapshot` in a page. */
export const snapshotExpression = (options: SnapshotOptions = {}): string =>
  `(${pageSnapshot})(${JSON.stringify(options)})`;

/** Runs in a real page. It is sent there as text and may use nothing from outside itself. */
function pageSnapshot(options: SnapshotOptions): Snapshot {
  interface Color {
    readonly channels: readonly number[];
    readonly alpha: number;
  }
  interface Context {
    /** White space stays untouched. */
    readonly pre?: boolean;
    /** Line ends are shown, other white space is not. */
    readonly lines?: boolean;
    readonly up?: boolean;
    /** Letters of this font are pictures. */
    readonly icon?: boolean;
    readonly background: readonly number[];
    /** What the text around shows already. */
    readonly style: Style;
    /** Where the document of a frame begins on the page. */
    readonly left: number;
    readonly top: number;
    /** What lies further left or right cannot be seen. */
    readonly clip: readonly [left: number, right: number];
    readonly depth: number;
  }

  let budget = options.budget ?? 14_000;
  let textBudget = options.textBudget ?? 400_000;
  /** Addresses, values and pictures written into the page: characters that are left for them. */
  let room = 16_000_000;
  let isCut = false;
  const here = location.href.replace(/#.*/s, '');
  const colors = new Map<string, Color | undefined>();
  let probe: CanvasRenderingContext2D | null | undefined;

  // ── Colours ──

  function probeColor(value: string): Color | undefined {
    if (probe === undefined) {
      const canvas = document.createElement('canvas');
      canvas.width = 1;
      canvas.height = 1;
      probe = canvas.getContext('2d', { willReadFrequently: true });
    }
    if (!probe) return undefined;
    probe.clearRect(0, 0, 1, 1);
    probe.fillStyle = '#000';
    probe.fillStyle = value;
    probe.fillRect(0, 0, 1, 1);
    const [red = 0, green = 0, blue = 0, alpha = 0] = probe.getImageData(0, 0, 1, 1).data;
    return { channels: [red, green, blue], alpha: alpha / 255 };
  }

  function readColor(value: string): Color | undefined {
    if (!value) return undefined;
    const written =
      /^rgba?\(\s*([\d.]+)[\s,]+([\d.]+)[\s,]+([\d.]+)(?:\s*[,/]\s*([\d.]+)(%?))?\s*\)$/.exec(value.trim()) ??
      undefined;
    if (written) {
      const [, red, green, blue, alpha, percent] = written;
      return {
        channels: [Number(red), Number(green), Number(blue)],
        alpha: alpha === undefined ? 1 : Number(alpha) / (percent ? 100 : 1),
      };
    }
    return value === 'transparent' ? { channels: [0, 0, 0], alpha: 0 } : probeColor(value);
  }

  function parseColor(value: string): Color | undefined {
    if (!colors.has(value)) colors.set(value, readColor(value));
    return colors.get(value);
  }

  const over = ({ channels, alpha }: Color, background: readonly number[]): number[] =>
    channels.map((channel, index) => channel * alpha + background[index]! * (1 - alpha));

  const hex = (channels: readonly number[]): string =>
    `#${channels.map((channel) => Math.min(255, Math.round(channel)).toString(16).padStart(2, '0')).join('')}`;

  function gradientColor(value: string, background: readonly number[]): number[] | undefined {
    const found = (value.match(/rgba?\([^)]*\)|#[0-9a-f]{3,8}\b/gi) ?? []).map(parseColor).filter((color) => !!color);
    const [first, second = first] = found.map((color) => over(color, background));
    return first && second && first.map((channel, index) => (channel + second[index]!) / 2);
  }

  // ── Styles ──

  function fontClass(family: string): Face {
    const first = family.split(',')[0]!.replace(/["']/g, '').trim().toLowerCase();
    if (/mono|courier|consol|menlo|monaco|code/.test(first)) return 'mono';
    if (first.includes('sans')) return 'sans';
    const serif =
      /georgia|times|garamond|merriweather|playfair|lora|charter|cambria|palatino|baskerville|serif|literata|minion|book antiqua/;
    return serif.test(first) ? 'serif' : 'sans';
  }

  function alignOf(style: CSSStyleDeclaration): Alignment {
    const align = style.textAlign.replace(/^-\w+-/, '');
    const isReversed = style.direction === 'rtl';
    if (align === 'center') return 'center';
    return align === 'right' || (align === 'end' && !isReversed) || (align === 'start' && isReversed) ? 'right' : '';
  }

  function styleOf(style: CSSStyleDeclaration, background: readonly number[]): Style {
    const color = parseColor(style.color);
    const weight = Number.parseInt(style.fontWeight, 10) || (style.fontWeight === 'bold' ? 700 : 400);
    const decoration = style.textDecorationLine;
    const result: Style = {
      c: hex(color ? over(color, background) : [0, 0, 0]),
      fs: Math.round(Number.parseFloat(style.fontSize)) || 16,
      fw: weight >= 600 ? 1 : 0,
      it: /italic|oblique/.test(style.fontStyle) ? 1 : 0,
      ff: fontClass(style.fontFamily),
      ta: alignOf(style),
    };
    if (decoration.includes('underline')) result.u = 1;
    if (decoration.includes('line-through')) result.x = 1;
    return result;
  }

  /** What of a style is new; underlines and the like are never taken back. */
  function difference(style: Style, known: Style): Style {
    const entries = Object.entries(style).filter(([name, value]) => known[name as keyof Style] !== value);
    return Object.fromEntries(entries) as Style;
  }

  function hasBorder(style: CSSStyleDeclaration): boolean {
    const sides = ['Top', 'Right', 'Bottom', 'Left'] as const;
    const visible = sides.filter((side) => {
      const line = style[`border${side}Style`];
      const isDrawn = Number.parseFloat(style[`border${side}Width`]) >= 1 && line !== 'none' && line !== 'hidden';
      return isDrawn && (parseColor(style[`border${side}Color`])?.alpha ?? 0) > 0.3;
    });
    return visible.length >= 3;
  }

  // ── Addresses ──

  function linkTarget(anchor: Element): string | undefined {
    const written = anchor.getAttribute('href');
    if (written === null || /^\s*javascript:/i.test(written)) return undefined;
    const address = (anchor as HTMLAnchorElement).href;
    if (typeof address !== 'string' || !address) return undefined; // Links of drawings are objects.
    const mark = address.indexOf('#', 1);
    if (mark > 0 && address.slice(0, mark) === here) return address.slice(mark + 1) ? address.slice(mark) : undefined;
    return /^(https?|mailto|ftp):/i.test(address) ? address : undefined;
  }

  function imageSource(image: HTMLImageElement): string | undefined {
    let address = image.currentSrc || image.src || '';
    const isPlaceholder = address.startsWith('data:') && address.length < 600;
    if (!address || isPlaceholder) {
      const later =
        ['data-src', 'data-lazy-src', 'data-original', 'data-lazy']
          .map((name) => image.getAttribute(name))
          .find((value) => value) ??
        image
          .getAttribute('data-srcset')
          ?.trim()
          .split(/[\s,]+/)[0];
      if (later && URL.canParse(later, document.baseURI)) address = new URL(later, document.baseURI).href;
    }
    if (!address || address.length > 200_000) return undefined;
    return address.startsWith('data:') && address.length < 600 && !image.naturalWidth ? undefined : address;
  }

  function sampleLinkColor(): string {
    const counts = new Map<string, number>();
    const count = (selector: string) => {
      let counted = 0;
      for (const anchor of document.querySelectorAll(selector)) {
        const { width, height } = anchor.getBoundingClientRect();
        const color = width >= 2 && height >= 2 ? parseColor(getComputedStyle(anchor).color) : undefined;
        if (!color) continue;
        const name = hex(color.channels);
        counts.set(name, (counts.get(name) ?? 0) + 1);
        if (++counted > 300) break;
      }
      return counted;
    };
    if (count('p a[href]') < 5) {
      counts.clear();
      count('a[href]');
    }
    const [most] = [...counts].sort((one, other) => other[1] - one[1]); // Equal ones keep their order.
    return most?.[0] ?? '#0000ee';
  }

  // ── The walk ──

  const isSpent = () => budget <= 0 || textBudget <= 0;

  function pushText(list: Child[], text: string): void {
    const before = list[list.length - 1];
    if (!text || (text === ' ' && (before === undefined || (typeof before === 'string' && /\s$/.test(before))))) return;
    const kept = text.slice(0, Math.max(0, textBudget));
    textBudget -= text.length;
    if (typeof before === 'string') list[list.length - 1] = before + kept;
    else list.push(kept);
  }

  const sizeOf = (value: unknown): number => {
    if (typeof value === 'string') return value.length;
    return value && typeof value === 'object' ? Object.values(value).reduce((sum, part) => sum + sizeOf(part), 0) : 0;
  };

  function add(list: Child[], node: TreeNode, attributes = node.a): void {
    budget--;
    const size = sizeOf(attributes);
    if (size > room) {
      isCut = true;
      return;
    }
    room -= size;
    list.push(node);
  }

  function addText(data: string, context: Context, list: Child[]): void {
    if (context.icon) return;
    let text = data.replace(/[\ue000-\uf8ff\u200b\u200e\u200f\ufeff]/g, '');
    if (context.up) text = text.toUpperCase();
    if (context.pre) return void pushText(list, text);
    const lines = context.lines ? text.split('\n') : [text];
    lines.forEach((line, index) => {
      if (index > 0) add(list, { t: 'br' });
      pushText(list, line.replace(/[\t\n\r\f ]+/g, ' '));
    });
  }

  /** What stands in an element, also where that was put together from parts. */
  function contentsOf(element: Element): Iterable<Node> {
    const frame = frameDocument(element);
    if (frame) return [frame.body];
    if (element.shadowRoot) return element.shadowRoot.childNodes;
    const given = element.localName === 'slot' ? (element as HTMLSlotElement).assignedNodes({ flatten: true }) : [];
    return given.length > 0 ? given : element.childNodes;
  }

  /** Of a frame that belongs to the same site; others cannot be read. */
  function frameDocument(element: Element): Document | undefined {
    const inner = /^i?frame$/.test(element.localName) ? (element as HTMLIFrameElement).contentDocument : null;
    return inner?.body?.hasChildNodes() ? inner : undefined;
  }

  function walk(element: Element, context: Context, list: Child[]): void {
    if (context.depth > 240) return;
    for (const child of contentsOf(element)) {
      if (isSpent()) return;
      if (child.nodeType === 3) addText((child as Text).data, context, list);
      else if (child.nodeType === 1) visit(child as Element, context, list);
    }
  }

  const wordsOf = (element: Element) => (element as HTMLElement).innerText?.length ?? 0;

  /** Questions about cookies and the like lie over the page; its own bar at the top does not. */
  function isInTheWay(element: Element, style: CSSStyleDeclaration, { top, height }: DOMRect): boolean {
    if (style.position !== 'fixed') return false;
    return (top > 60 || height > innerHeight / 2) && wordsOf(element) * 2 < wordsOf(document.body);
  }

  /** Hidden by being tiny, or by standing outside of the page or of a window on it. */
  function isUnseen(style: CSSStyleDeclaration, box: Box, { clip }: Context): boolean {
    const [left, top, width, height] = box;
    if (width < 2 || height < 2) return style.overflowX !== 'visible' || style.position === 'absolute';
    return left + width <= clip[0] || left >= clip[1] || (top + height <= 0 && style.position !== 'static');
  }

  const dropped = new Set(
    'script style template head link meta title object embed applet audio canvas svg map dialog datalist col colgroup param source track'.split(
      ' ',
    ),
  );

  /** The gateway passes on only what is asked for by address: other forms lose their fields, and so their labels. */
  function isLost(form: HTMLFormElement | null): boolean {
    if (!form) return false;
    const { method, action = '' } = formAttributes(form);
    return method !== 'get' || !/^https?:/i.test(action);
  }

  function visit(element: Element, context: Context, list: Child[]): void {
    const name = element.localName;
    if (dropped.has(name) || (name === 'noscript' && options.javascript)) return;
    if (name === 'label' && isLost((element as HTMLLabelElement).form)) return;
    const field = fieldOf(element, name);
    if (field?.a?.type === 'hidden') return void add(list, field);
    const style = getComputedStyle(element);
    if (style.display === 'none' || style.visibility !== 'visible') return;
    if (/^contents$|^table-.*-group$/.test(style.display)) return void walk(element, context, list);
    if (name === 'br') return void add(list, { t: 'br' });
    const rectangle = element.getBoundingClientRect();
    const { left, top, width, height } = rectangle;
    const box = [left + scrollX + context.left, top + scrollY + context.top, width, height].map(Math.round) as Box;
    if (isUnseen(style, box, context) || isInTheWay(element, style, rectangle)) return;
    const seen: Seen = { element, name, style, box, isInline: /^inline/.test(style.display) };
    const leaf = field ?? pictureOf(seen);
    if (leaf) addLeaf(leaf, seen, list);
    else if (!/^(img|video|hr)$/.test(name) && (!/^i?frame$/.test(name) || frameDocument(element))) {
      const isSpaced = seen.isInline && !context.pre; // Distances within a line become spaces.
      if (isSpaced && isWide(style.marginLeft, style.paddingLeft)) pushText(list, ' ');
      addElement(seen, context, list);
      if (isSpaced && isWide(style.marginRight, style.paddingRight)) pushText(list, ' ');
    }
  }

  const isWide = (margin: string, padding: string) =>
    (Number.parseFloat(margin) || 0) + (Number.parseFloat(padding) || 0) >= 3;

  interface Seen {
    readonly element: Element;
    readonly name: string;
    readonly style: CSSStyleDeclaration;
    readonly box: Box;
    readonly isInline: boolean;
  }

  function addLeaf(leaf: TreeNode, { style, box, isInline }: Seen, list: Child[]): void {
    leaf.b = box;
    const side = style.float === 'left' || style.float === 'right' ? style.float : undefined;
    if (side) leaf.a = { ...leaf.a, fl: side };
    const isAlone = !isInline && !side && leaf.t !== 'hr';
    add(list, isAlone ? { t: 'div', b: box, k: [leaf] } : leaf, leaf.a);
  }

  function addElement(seen: Seen, context: Context, list: Child[]): void {
    const { element, style, box, isInline } = seen;
    const attributes = attributesOf(seen);
    const node: TreeNode = { t: kindOf(seen, attributes), b: box, k: [] };
    const { own, inner } = dress(seen, context, node.t);
    if (seen.name === 'a' && !attributes.h) {
      delete own.c; // What leads nowhere must not look as if it did.
      delete own.u;
    }
    const isPlain = node.t === 'span' && Object.keys(own).length + Object.keys(attributes).length === 0;
    if (isPlain && style.display === 'inline') return void walk(element, inner, list);
    walk(element, inner, node.k!);

    const isSpeck = Math.max(box[2], box[3]) < 14; // An arrow to vote with, not worth its words.
    if (node.t === 'a' && isEmpty(node) && !isSpeck) label(node, element, attributes);
    if (Object.keys(own).length > 0) node.s = own;
    if (Object.keys(attributes).length > 0) node.a = attributes;
    if (isInline && style.display !== 'inline') node.ib = 1;
    if (isMarked(seen)) node.mk = 1;
    if (node.k!.length === 0) {
      const photo = /^url\("(https?:[^"]{1,4000})"\)/.exec(style.backgroundImage)?.[1];
      if (photo && box[2] >= 40 && box[3] >= 40) node.k = [{ t: 'img', a: { src: photo }, b: box }];
      else if (!attributes.al && !attributes.id && !/^t[dh]$/.test(node.t)) return;
    }
    put(node, seen, list);
  }

  /** What is new in the style of an element, and what its content finds. */
  function dress({ element, style, box, isInline }: Seen, context: Context, kind: string) {
    const color = parseColor(style.backgroundColor);
    const painted = color ? over(color, context.background) : context.background;
    const background = gradientColor(style.backgroundImage, painted) ?? painted;
    const full = styleOf(style, background);
    const own = difference(full, context.style);
    if (hex(background) !== hex(context.background)) own.bg = hex(background);
    const isFrame = frameDocument(element) !== undefined;
    const isWindow = style.overflowX !== 'visible' && !isInline;
    const [left, , width] = box;
    const inner: Context = {
      pre: context.pre || kind === 'pre',
      lines: /^(pre|break-spaces)/.test(style.whiteSpace),
      up: style.textTransform === 'uppercase',
      icon: /icon|awesome|symbols|glyph|fontello/i.test(style.fontFamily.split(',')[0]!),
      background,
      style: { ...full, ...(context.style.u && { u: 1 }), ...(context.style.x && { x: 1 }) },
      left: context.left + (isFrame ? left : 0),
      top: context.top + (isFrame ? box[1] : 0),
      clip: isWindow ? [Math.max(context.clip[0], left), Math.min(context.clip[1], left + width)] : context.clip,
      depth: context.depth + 1,
    };
    return { own, inner };
  }

  const isMarked = ({ name, style }: Seen) =>
    name === 'li' &&
    style.display.startsWith('list-item') &&
    (style.listStyleType !== 'none' || style.listStyleImage !== 'none');

  const isEmpty = ({ t, k = [] }: TreeNode): boolean =>
    t !== 'img' && k.every((child) => (typeof child === 'string' ? !child.trim() : isEmpty(child)));

  /** Words for a link that shows only a drawing. */
  function label(node: TreeNode, element: Element, attributes: Attributes): void {
    const spoken = ['aria-label', 'title'].map((name) => element.getAttribute(name));
    const inside = element.querySelector('[alt],[aria-label],[title]');
    const words = [
      ...spoken,
      ...['alt', 'aria-label', 'title'].map((name) => inside?.getAttribute(name)),
      element.querySelector('title')?.textContent,
      element.textContent,
    ].find((text) => text?.replace(/[\ue000-\uf8ff]/g, '').trim());
    if (words) attributes.al = words.trim().replace(/\s+/g, ' ').slice(0, 60);
    node.k = [];
  }

  /** Leaves out wrappers that change nothing, of which pages of today have many. */
  function put(node: TreeNode, { element, isInline }: Seen, list: Child[]): void {
    const { t, a, s, k = [], ib } = node;
    const [only] = k;
    const isWrapper = t === 'div' && !a && !s?.bg && !ib && k.length === 1;
    if (isWrapper && typeof only === 'object' && only.t === 'div' && !only.ib) {
      if (s) only.s = { ...s, ...only.s };
      list.push(only);
      return;
    }
    const owner = t === 'table' ? formAround(element) : undefined;
    if ((t === 'a' || t === 'button') && !isInline) add(list, { t: 'div', b: node.b!, k: [node] }, a);
    else if (owner) add(list, { t: 'form', a: formAttributes(owner), b: node.b!, k: [node] });
    else add(list, node);
  }

  /** Names that mean something in the markup of the period. */
  const known = new Set(
    'p div ul ol li dl dt dd pre blockquote form table tr td th h1 h2 h3 h4 h5 h6 caption button'.split(' '),
  );
  const tableParts: Record<string, RegExp> = {
    table: /table$/,
    tr: /^table-row$/,
    td: /^table-cell$/,
    th: /^table-cell$/,
  };

  function kindOf({ name, style, isInline }: Seen, { h }: Attributes): string {
    const box = isInline ? 'span' : 'div';
    if (name === 'a') return h ? 'a' : box;
    if (name === 'sup' || name === 'sub' || name === 'button') return name;
    if (tableParts[name]) return tableParts[name].test(style.display) ? name : box;
    if (name === 'listing' || name === 'xmp') return 'pre';
    return isInline ? 'span' : known.has(name) ? name : 'div';
  }

  // ── What each element brings ──

  const decode = (text: string) => {
    try {
      return decodeURIComponent(text);
    } catch {
      return text;
    }
  };
  const fragments = new Set(
    [location.hash, ...Array.from(document.querySelectorAll('a[href*="#"]'), linkTarget)]
      .filter((target) => target?.startsWith('#') && target.length > 1)
      .map((target) => decode(target!.slice(1))),
  );

  function attributesOf({ element, name, style }: Seen): Attributes {
    const attributes: Attributes = {};
    const target = name === 'a' ? linkTarget(element) : undefined;
    if (target) attributes.h = target;
    const id = [element.id, name === 'a' ? element.getAttribute('name') : ''].find(
      (each) => each && fragments.has(each),
    );
    if (id) attributes.id = id;
    if (name === 'ol' && (element as HTMLOListElement).start !== 1)
      attributes.start = (element as HTMLOListElement).start;
    if (name === 'form') Object.assign(attributes, formAttributes(element as HTMLFormElement));
    if (name === 'button') {
      const { type, name: sent, value } = element as HTMLButtonElement;
      Object.assign(attributes, { type, name: sent, value });
    }
    if (tableParts[name]) Object.assign(attributes, tableAttributes(element, name, style));
    if (style.float === 'left' || style.float === 'right') attributes.fl = style.float;
    if (style.display !== 'inline' && hasBorder(style)) attributes.bd = 1;
    return attributes;
  }

  function tableAttributes(element: Element, name: string, style: CSSStyleDeclaration): Attributes {
    if (name === 'table') {
      const cell = element.querySelector('td');
      const pad = Number.parseInt(cell ? getComputedStyle(cell).paddingLeft : '', 10) || 0;
      return { pad, gap: style.borderCollapse === 'collapse' ? 0 : Number.parseInt(style.borderSpacing, 10) || 0 };
    }
    const { colSpan = 1, rowSpan = 1 } = element as HTMLTableCellElement;
    const attributes: Attributes = {};
    if (colSpan > 1) attributes.cols = colSpan;
    if (rowSpan > 1) attributes.rows = rowSpan;
    if (style.verticalAlign === 'middle' || style.verticalAlign === 'bottom') attributes.va = style.verticalAlign;
    return attributes;
  }

  function formAttributes(form: HTMLFormElement): Attributes {
    const action = form.getAttribute('action');
    const address = action && URL.canParse(action, document.baseURI) ? new URL(action, document.baseURI).href : here;
    return { action: address, method: (form.getAttribute('method') || 'get').toLowerCase() };
  }

  /** A form begun between the parts of a table holds none of its fields, though they are its own. */
  function formAround(table: Element): HTMLFormElement | undefined {
    const forms = [...table.querySelectorAll('form')];
    return forms.find((form) => form.closest('table') === table && !form.hasChildNodes() && form.elements.length > 0);
  }

  function fieldOf(element: Element, name: string): TreeNode | undefined {
    const field = element as HTMLInputElement;
    if (name === 'input' || name === 'textarea') {
      const a: Attributes = { name: field.name, type: name === 'input' ? field.type : 'textarea', value: field.value };
      if (field.checked) a.on = 1;
      if (field.alt && field.type === 'image') a.alt = field.alt;
      return { t: 'input', a };
    }
    if (name !== 'select') return undefined;
    const { multiple, size } = element as HTMLSelectElement;
    const options = [...(element as HTMLSelectElement).options]
      .slice(0, 300)
      .map(({ value, text, selected }): [string, string, 1?] => (selected ? [value, text, 1] : [value, text]));
    return { t: 'select', a: { name: field.name, options, ...(multiple && { many: size || 4 }) } };
  }

  function pictureOf({ element, name, box }: Seen): TreeNode | undefined {
    const isLarge = box[2] >= 150 && box[3] >= 80;
    if (name === 'hr') return { t: 'hr' };
    if (name === 'video' && isLarge) return { t: 'video', a: { src: (element as HTMLVideoElement).poster } };
    if (/^i?frame$/.test(name) && isLarge && !frameDocument(element)) {
      const { src, title, name: own } = element as HTMLIFrameElement;
      return /^https?:/.test(src) ? { t: 'iframe', a: { src, alt: title || own } } : undefined;
    }
    const image = element as HTMLImageElement;
    const source = name === 'img' ? imageSource(image) : undefined;
    if (!source) return undefined;
    const a: Attributes = { src: source };
    const [width, height] = ['width', 'height'].map((side) => Number.parseInt(image.getAttribute(side) ?? '', 10));
    if (width) a.w = width;
    if (height) a.h = height;
    if (image.alt) a.alt = image.alt.slice(0, 200);
    return { t: 'img', a };
  }

  // ── The page ──

  for (const closed of document.querySelectorAll('details')) closed.open = true; // Nobody could open them later.
  const { body, documentElement } = document;
  const white = [255, 255, 255];
  const backgrounds = [documentElement, body].map((element) => {
    const style = getComputedStyle(element);
    const color = parseColor(style.backgroundColor);
    const painted = color && color.alpha > 0 ? over(color, white) : undefined;
    return gradientColor(style.backgroundImage, painted ?? white) ?? painted;
  });
  const background = backgrounds[0] ?? backgrounds[1] ?? white;
  const style = styleOf(getComputedStyle(body), background);
  const root: TreeNode = { t: 'body', s: style, k: [] };
  const { left, top, width, height } = body.getBoundingClientRect();
  root.b = [Math.round(left + scrollX), Math.round(top + scrollY), Math.round(width), Math.round(height)];
  const clip = [0, Math.max(innerWidth, documentElement.scrollWidth)] as const;
  walk(body, { background, style, left: 0, top: 0, clip, depth: 0 }, root.k!);
  const snapshot: Snapshot = {
    title: document.title.trim().slice(0, 500),
    url: location.href,
    bg: hex(background),
    text: style.c!,
    link: sampleLinkColor(),
    root,
  };
  if (isCut || isSpent()) snapshot.truncated = 1;
  return snapshot;
}
