/** Begins a chapter and leads past all that is told first. */
const inChapter = (number, script) => ({
  do: `
    const game = sks98;
    game.menus.chapters();
    [...document.querySelectorAll('.game-panel button')].find((one) => one.textContent.startsWith('${number}')).click();
    game.closeAll();
    game.tale.coming = [];
    const { tale } = game;
    game.walk();
    ${script}
    game.toast.hidden = true;
    // Nothing moves any more while it is photographed.
    for (let frame = 0; frame < 60; frame++) game.draw(1 / 30);
    game.stage.host.isActive = () => false;`,
  at: 1.2,
});

/**
 * Width and height, the same as the games opened in the tests have.
 */
export const size = [960, 600];
/**
 * Each script is pasted as text into the function above and runs once walking has begun, so it can
 * use game and tale. The second teaches eight lines before it opens the hearing, as the sheet
 * makes its cards from the known ones. The last marks "zamok" as done before it goes up to
 * "savva".
 */
export const shots = [
  inChapter(
    1,
    'tale.state.x = 900; game.approach(tale.things.find(({ id }) => id === "nenila")); await pause(300); game.caption.finish();',
  ),
  inChapter(
    1,
    `tale.state.x = 1800; tale.state.motifs.push('e1', 'a4', 'b1', 'a3', 'd3', 'c4', 'e5', 'a1'); game.hear('skrip'); game.sheet.listen(); game.sheet.listen(); game.sheet.listen();`,
  ),
  inChapter(
    3,
    'tale.state.x = 800; game.approach(tale.things.find(({ id }) => id === "tihon")); await pause(300); game.caption.finish();',
  ),
  inChapter(
    4,
    'tale.state.done.push("zamok"); tale.state.x = 1060; game.approach(tale.things.find(({ id }) => id === "savva")); await pause(300); game.caption.finish();',
  ),
];
