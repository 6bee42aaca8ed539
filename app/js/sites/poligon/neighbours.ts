import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Музыка без треугольников</h2>
<p>${elsewhere('tunepost', 'Tunepost')} печатает хит-парад, в нём бывают и наши клипы. ${elsewhere('tunebarrel', 'Tunebarrel')} хранит записи целиком.
О группах с поездами, сказками и басом спрашивайте ${elsewhere('neonbrass', 'в седьмом вагоне')}, ${elsewhere('grimtavern', 'в трактире')} и ${elsewhere('thumpdrome', 'в бункере')}.
Тем, кто хочет сам собрать человека из треугольников, поможет ${elsewhere('meshwright', 'Meshwright')}.</p>`;
