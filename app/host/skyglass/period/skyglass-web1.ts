/*
 * Turns a snapshot of a page into the parts of a late-nineties document: title, body attributes,
 * css and body markup. Readable colours come first, because the context, the base and the
 * attributes all build on them. The tree is then prepared, measured and written as markup, and
 * tidying comes last, over the body with its footer and remarks.
 */
import { escape } from '../../../js/lib/escape.ts';
import type { Snapshot } from '../tree.ts';
import { inRussian, type Speak } from '../words.ts';
import { content } from './blocks.ts';
import { mix, readable } from './colors.ts';
import { footer } from './decorations.ts';
import { baseCss } from './documents.ts';
import { prepare, textSize } from './prepare.ts';
import { withSmileys } from './smileys.ts';
import { type Context, type Page, type Shown, sizeIndex } from './style.ts';
import { tidy } from './tidy.ts';

interface TranscodeOptions {
  readonly decorations: boolean;
  readonly websafeImages: boolean;
  /** Lines about how the page was made. */
  readonly notes: readonly string[];
  readonly say?: Speak;
}

/** Writes a real page again, as it would have been written in the late nineties. */
export function transcode(
  snapshot: Snapshot,
  { decorations, websafeImages, notes, say = inRussian }: TranscodeOptions,
) {
  const { bg, root, url, title } = snapshot;
  const text = readable(snapshot.text, bg);
  const link = readable(snapshot.link, bg);
  const outer = contextOf(snapshot, text, { link, say });
  const tree = prepare(root, outer);
  // Measured again on the prepared tree, whose sizes may have shrunk: text of 20 pixels has become
  // 16, which is font size 3.
  const size = textSize(tree, { ...outer, ...tree.s });
  const base: Shown = { c: text, fw: 0, size: sizeIndex(size), face: outer.ff, ta: '', bg };
  // The readable colour comes after the root's own style, which would otherwise bring the raw one
  // back. The page gets the new base, as the one in `outer` was measured before shrinking.
  const ctx: Context = { ...outer, ...tree.s, c: text, bg, page: { link, say, base } };
  const remarks = notes
    .map((note) => `<font size="1" color="${mix(text, bg, 0.4)}">${escape(say(note))}</font><br>\n`)
    .join('');
  const body = `${content(tree, ctx, base)}${decorations ? footer(url, say) : '<hr>\n'}<center>${remarks}</center>\n`;
  return {
    url,
    title: withSmileys(title) || new URL(url).host,
    bodyAttrs: `bgcolor="${bg}" text="${text}" link="${link}" vlink="${visitedColor(link, text, bg)}" alink="#ff0000"`,
    css: baseCss(outer.ff, size, text, websafeImages),
    body: tidy(body),
    websafeImages,
  };
}

/** Links that have been followed turn purple, whatever colour they had. */
function visitedColor(link: string, text: string, bg: string): string {
  const purple = mix(link, '#cc0066', 0.5);
  // A purple that `readable` would have to change gives way to a blend of link and text colour.
  return readable(purple, bg) === purple ? purple : mix(link, text, 0.45);
}

function contextOf({ root, bg }: Snapshot, c: string, page: Omit<Page, 'base'>): Context {
  const { s = {}, b } = root;
  const { fs = 16, fw = 0, it = 0, ff = 'serif', ta = '' } = s;
  const base: Shown = { c, fw: 0, size: sizeIndex(fs), face: ff, ta: '', bg };
  return { c, fs, fw, it, ff, ta, bg, room: b ?? [0, 0, 1024, 0], page: { ...page, base } };
}
