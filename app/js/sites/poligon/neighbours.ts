import { elsewhere } from '#kits/sites/elsewhere.ts';
import { i18n } from '#shell/texts.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = (): string =>
  i18n.getLanguage() === 'en'
    ? `<h2>Music without triangles</h2>
<p>${elsewhere('tunepost', 'Tunepost')} prints a chart, and our clips are sometimes in it. ${elsewhere('tunebarrel', 'Tunebarrel')} keeps whole recordings.
About bands with trains, tales and bass ask ${elsewhere('neonbrass', 'in carriage seven')}, ${elsewhere('grimtavern', 'in the tavern')} and ${elsewhere('thumpdrome', 'in the bunker')}.
Whoever wants to build somebody out of triangles will be helped by ${elsewhere('meshwright', 'Meshwright')}.</p>`
    : `<h2>Музыка без треугольников</h2>
<p>${elsewhere('tunepost', 'Tunepost')} печатает хит-парад, в нём бывают и наши клипы. ${elsewhere('tunebarrel', 'Tunebarrel')} хранит записи целиком.
О группах с поездами, сказками и басом спрашивайте ${elsewhere('neonbrass', 'в седьмом вагоне')}, ${elsewhere('grimtavern', 'в трактире')} и ${elsewhere('thumpdrome', 'в бункере')}.
Тем, кто хочет сам собрать человека из треугольников, поможет ${elsewhere('meshwright', 'Meshwright')}.</p>`;
