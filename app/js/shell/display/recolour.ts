/**
 * Redraws the small pictures in the style sheets for a colour scheme. `showPictures` walks the
 * page's own sheets, copies each style rule that holds an embedded SVG, swaps the known colour
 * codes for those given here and puts the result into one extra style element. The colours must be
 * '#' and six digits, because the '#' is cut off and written as '%23'. Passing undefined just
 * removes that element.
 */
export interface EdgeColours {
  face: string;
  light: string;
  softLight: string;
  shadow: string;
  dark: string;
  /** Arrows on buttons. */
  text: string;
  /** The inside of option buttons. */
  field: string;
}

const isPicture = /data:image\/svg/;

/** Edges, handles and arrows are small pictures in the style sheets; here they are drawn anew in other colours. */
function recolouredPictures({ face, light, softLight, shadow, dark, text, field }: EdgeColours): string {
  const colours: Record<string, string> = {
    fff: light,
    '000': dark,
    '000001': text, // As good as black; tells arrows from edges.
    808080: shadow,
    dfdfdf: softLight,
    c0c0c0: face,
  };
  const recolour = (value: string) =>
    value
      .replace(/%23(fff|000001|000|808080|dfdfdf|c0c0c0)\b/g, (_, code: string) => `%23${colours[code]?.slice(1)}`)
      // A path without a colour is black.
      .replaceAll('%3Cpath d=', `%3Cpath fill='%23${dark.slice(1)}' d=`);

  const rewrite = (rules: CSSRuleList): string => [...rules].map(rewriteRule).join('');

  const rewriteRule = (rule: CSSRule): string => {
    if (rule instanceof CSSLayerBlockRule) {
      // The copy stays in its layer, so it competes with the original at the same level and wins
      // by coming later.
      const inner = rewrite(rule.cssRules);
      return inner && `@layer ${rule.name} { ${inner} }`;
    }
    if (!(rule instanceof CSSStyleRule) || rule.selectorText.includes('desktop-icon')) return '';
    // In option buttons the first white is the inside, not an edge, so it takes the field colour
    // before the general exchange.
    const isRadio = rule.selectorText.includes('radio');
    const changed = [...rule.style]
      .map((name) => [name, rule.style.getPropertyValue(name)] as const)
      .filter(([, value]) => isPicture.test(value))
      .map(
        ([name, value]) => `${name}: ${recolour(isRadio ? value.replace('%23fff', `%23${field.slice(1)}`) : value)};`,
      );
    return changed.length > 0 ? `${rule.selectorText} { ${changed.join(' ')} }` : '';
  };

  // Reading `cssRules` of a sheet from another origin throws, so such sheets are left out.
  return [...document.styleSheets]
    .filter(({ ownerNode, href }) => (ownerNode as Element | null)?.id !== 'scheme-pictures' && isOurs(href))
    .map(({ cssRules }) => rewrite(cssRules))
    .join('\n');
}

const isOurs = (address: string | null) => address === null || address.startsWith(location.origin);

export function showPictures(colours: EdgeColours | undefined): void {
  document.getElementById('scheme-pictures')?.remove();
  if (!colours) return;
  const css = recolouredPictures(colours);
  const sheet = document.createElement('style');
  sheet.id = 'scheme-pictures';
  sheet.textContent = css;
  document.head.append(sheet);
}
