/*
 * Turns a theme and the user's own choices into style variables on the root element. A single face
 * colour is enough: edges, text and disabled text are computed from it by mixing with white or
 * black. `applyScheme` is the entry; it remembers which variables it set and which face was last
 * shown, so that it can clear the former and redraw the edge pictures only when the latter
 * changes.
 */
import { hexOf } from '../../lib/colour.ts';
import { ownValue } from '../../lib/records.ts';
import type { EdgeColours } from './recolour.ts';
import { classicGradient, type Theme, themes } from './themes.ts';

type Colour = [red: number, green: number, blue: number];

/**
 * '#1084d0' becomes 16, 132 and 208.
 */
const parse = (hex: string): Colour => {
  const number = Number.parseInt(hex.slice(1), 16);
  return [number >> 16, (number >> 8) & 255, number & 255];
};
/**
 * A share of 0 gives `from`, 1 gives `to`; each channel is mixed by itself.
 */
const mix = (from: string, to: string, share: number) => {
  const [a, b] = [parse(from), parse(to)];
  return hexOf(a.map((part, index) => part + ((b[index] ?? 0) - part) * share));
};

/** Whether black or white is easier to read on a colour. */
export const textOn = (hex: string): string => {
  const [red, green, blue] = parse(hex);
  // Green weighs most and blue least. '#c0c0c0' comes to 192 and gets black text; '#008080' comes
  // to about 90 and gets white.
  return red * 0.3 + green * 0.59 + blue * 0.11 > 140 ? '#000000' : '#ffffff';
};

export const isColour = (text: string): boolean => /^#[0-9a-f]{6}$/i.test(text);

/** The colours named in a gradient, in their order. */
export const coloursOf = (gradient: string): string[] => gradient.match(/#[0-9a-f]{6}\b/gi) ?? [];

/** The four edges that belong to a face. */
function edgesOf(face: string, field = '#ffffff'): EdgeColours {
  // Black cannot be darkened any further, so mixed shadows would disappear into the face; fixed
  // light edges stand in for them.
  if (face === '#000000') {
    return { face, light: '#ffffff', softLight: '#808080', shadow: '#808080', dark: '#ffffff', text: '#ffffff', field };
  }
  const isDark = textOn(face) === '#ffffff';
  return {
    face,
    light: mix(face, '#ffffff', isDark ? 0.4 : 0.85),
    softLight: mix(face, '#ffffff', isDark ? 0.18 : 0.45),
    shadow: mix(face, '#000000', isDark ? 0.45 : 0.36),
    dark: mix(face, '#000000', isDark ? 0.8 : 0.86),
    text: textOn(face),
    field,
  };
}

/**
 * A valid window colour goes before the theme's face. It is put in lower case because faces are
 * compared as strings.
 */
const faceOf = (theme: Theme | undefined, windowColour = '') =>
  isColour(windowColour) ? windowColour.toLowerCase() : theme?.colours?.face;

/** The style variables of a colour scheme; none for the machine's own colours. */
export function schemeVariables(theme: Theme | undefined, windowColour = ''): Record<string, string> {
  const own = theme?.colours;
  const face = faceOf(theme, windowColour);
  if (!face) return {};
  const edges = edgesOf(face);
  const selection = own?.selection ?? '#000080';
  // A window colour sets the theme's text colour aside, as that was chosen for another face.
  // `--quiet-selection` is set only where field and face are the same, as in `contrast`.
  return {
    '--face': face,
    '--light': edges.light,
    '--soft-light': edges.softLight,
    '--shadow': edges.shadow,
    '--dark': edges.dark,
    '--text': (windowColour ? undefined : own?.text) ?? textOn(face),
    ...(textOn(face) === '#ffffff'
      ? {
          '--disabled-text': mix(face, '#ffffff', 0.5),
          '--engraved': 'transparent',
          '--pressed-dots': mix(face, '#ffffff', 0.25),
        }
      : { '--disabled-text': edges.shadow }),
    '--field': own?.field ?? '#ffffff',
    '--field-text': own?.fieldText ?? '#000000',
    '--selection': selection,
    ...(own?.field === face && { '--quiet-selection': mix(face, '#ffffff', 0.35) }),
    '--selection-text': own?.selectionText ?? textOn(selection),
  };
}

/** Title bars: the active one as the settings say, the others as the theme says. */
export function titleVariables(theme: Theme | undefined, activeGradient: string): Record<string, string> {
  const active = coloursOf(activeGradient);
  const inactive = coloursOf(theme?.inactiveGrad ?? '');
  const variables: Record<string, string> = { '--title-active': activeGradient || classicGradient };
  // A gradient without six-digit colours sets `--title-active` alone.
  if (active[0]) {
    variables['--title'] = active[0];
    variables['--title-end'] = active.at(-1) ?? active[0];
    variables['--title-text'] = textOn(active[0]);
  }
  if (inactive[0]) {
    variables['--inactive-title'] = inactive[0];
    variables['--inactive-title-end'] = inactive.at(-1) ?? inactive[0];
    variables['--inactive-title-text'] = textOn(inactive[0]) === '#ffffff' ? '#d8d8d8' : '#303030';
  }
  return variables;
}

let applied: string[] = [];
let shownFace: string | undefined;

export function applyScheme(themeId: string, activeGradient: string, windowColour?: string): void {
  const theme = ownValue(themes, themeId);
  const { style } = document.documentElement;
  // Schemes set different variables, so those of the last one must go first or they would show
  // through.
  for (const name of applied) style.removeProperty(name);
  const variables = { ...schemeVariables(theme, windowColour), ...titleVariables(theme, activeGradient) };
  for (const [name, value] of Object.entries(variables)) style.setProperty(name, value);
  applied = Object.keys(variables);
  const face = faceOf(theme, windowColour);
  // `shownFace` starts undefined, so a start with the machine's own colours never loads the module
  // for pictures.
  if (face === shownFace) return;
  shownFace = face;
  // The face may change again while the module loads; a late answer for an older face is then
  // dropped.
  import('./recolour.ts').then(
    ({ showPictures }) => face === shownFace && showPictures(face ? edgesOf(face, theme?.colours?.field) : undefined),
  );
}
