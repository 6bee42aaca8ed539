import { make } from '../../shell/controls/make.ts';
import { Icons } from '../../shell/icons.ts';

/** What one sees of it. */
export class Figure {
  readonly element = make('div', 'pinnet-figure');

  constructor() {
    this.element.innerHTML = Icons.pinnet ?? '';
  }
}
