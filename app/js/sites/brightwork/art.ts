/** The studio's sign: a disc in a ring, and three bars whose left ends an upright one hides. */
export const logoMark = (size: number): string =>
  `<svg class="brightwork-mark" viewBox="0 0 32 32" width="${size}" height="${size}">` +
  '<circle cx="16" cy="16" r="14.5" fill="none" stroke="#dfeefc" stroke-width="2"/>' +
  '<circle cx="16" cy="16" r="11" fill="#0c2440" stroke="#6cb4f0"/>' +
  '<g fill="#dfeefc"><path d="M9 10h14v3H9zM9 14.5h14v3H9zM9 19h14v3H9z"/></g><path fill="#0c2440" d="M9 10h3v12H9z"/></svg>';

/** Sky, clouds, beams, a grille, a scan line and a grid: all of it is done by styles. */
export const heroPicture = (): string =>
  '<div class="brightwork-hero"><i class="is-cloud"></i><i class="is-cloud"></i><i class="is-beam"></i><i class="is-beam"></i><i class="is-beam"></i>' +
  '<i class="is-beam"></i><i class="is-grille"></i><i class="is-grid"></i><i class="is-scan"></i></div>';
