/**
 * Records how far a page is scrolled and what its fields hold, and puts both back later. Values
 * are matched to fields by their order in the document, so stateOf and restoreState must go
 * through the same fieldsOf. Hidden and password fields are left out of the record.
 */
type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

/** How a page was left: how far it was scrolled, and what stood in its fields. */
export interface PageState {
  readonly top: number;
  readonly fields: readonly (string | boolean | boolean[])[];
}

const fieldsOf = (shown: Document) =>
  shown.querySelectorAll<Field>('input:not([type="hidden"], [type="password"]), textarea, select');

function read(field: Field): string | boolean | boolean[] {
  // One boolean per option, so lists with several choices survive: the second of three gives
  // false, true, false.
  if (field.localName === 'select') return Array.from((field as HTMLSelectElement).options, ({ selected }) => selected);
  return /^(checkbox|radio)$/.test(field.type) ? (field as HTMLInputElement).checked : field.value;
}

function fill(field: Field, was: string | boolean | boolean[] | undefined): void {
  if (Array.isArray(was)) {
    for (const [index, option] of [...(field as HTMLSelectElement).options].entries()) option.selected = !!was[index];
  } else if (typeof was === 'boolean') (field as HTMLInputElement).checked = was;
  else if (was !== undefined) field.value = was;
}

export const stateOf = (shown: Document): PageState => ({
  top: shown.defaultView?.scrollY ?? 0,
  fields: Array.from(fieldsOf(shown), read),
});

export function restoreState(shown: Document, { top, fields }: PageState): void {
  const present = [...fieldsOf(shown)];
  // A different number of fields means the positions no longer match, so only the scroll is
  // restored.
  if (present.length === fields.length) for (const [index, field] of present.entries()) fill(field, fields[index]);
  shown.defaultView?.scrollTo(0, top);
}
