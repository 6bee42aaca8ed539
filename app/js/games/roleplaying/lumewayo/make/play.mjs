// node app/js/games/roleplaying/lumewayo/make/play.mjs [PATH RACE ERRANDS]...
// Leads a hero through the errands by commands alone and tells what each cost: minutes, levels, deaths.
import { playAside } from '../../../../../../tools/workers.mjs';

const words = process.argv.slice(2);
const orders = [];
for (let at = 0; at < words.length; at += 3) orders.push(words.slice(at, at + 3));
if (!orders.length) for (const path of ['bulwark', 'sparkwright', 'mendwell']) orders.push([path, 'human', '99']);
const source = `
import { Player } from '${process.cwd()}/app/js/games/roleplaying/lumewayo/player.ts';
export function play([path, race, most]) {
  const begun = performance.now();
  const player = new Player(path, race);
  let trouble = '';
  try { player.playAll(Number(most)); } catch (error) { trouble = error.stack.slice(0, 700); }
  const { lvl, credits, done } = player.sheet;
  const whole = \`\${path}: \${Object.keys(done).length} errands, level \${lvl}, \${player.minutes} min, \${player.deaths} deaths, \${credits} cr\`;
  return [...player.log, trouble, whole, Math.round(performance.now() - begun) + ' ms'].join('\\n');
}`;
const { results } = await playAside(source, orders, 3);
console.log(results.join('\n\n'));
