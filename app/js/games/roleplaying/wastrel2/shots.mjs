// Moments of the game for the store; `start` stands ready in each of them.
const start = (who) => `
  const { wastrels } = await import('/js/games/roleplaying/wastrel2/rules/wastrels.ts');
  const ui = window.wastrelUI;
  const { char, temple, combat } = ui;
  const open = (...ids) => temple.doors.forEach((door) => { if (ids.includes(door.id)) door.isOpen = true; });
  const stand = (x, y) => Object.assign(char, { x, y });
  const creature = (id, x, y) => Object.assign(temple.enemies.find((enemy) => enemy.id === id), { x, y });
  ui.startGame(wastrels[${who}]);
`;

/** So many milliseconds later the picture stands still: a busy machine photographs it late. */
const still = (milliseconds) => `
  const begun = performance.now();
  while (performance.now() - begun < ${milliseconds}) await new Promise(requestAnimationFrame);
  globalThis.requestAnimationFrame = () => 0;
`;

export const shots = [
  { at: 1.2 },
  {
    do: `${start(1)}
      stand(17, 7);
      creature('scorpion_1', 18, 6);
      creature('scorpion_2', 20, 6);
      combat.startCombat();
      await pause(1200);
      ui.engine.triggerAttackAnim(char, 1, -1);
      ui.engine.addBloodEffect(18, 6);
      ui.engine.addFloatingText('-7', 18, 6, '#ff8866');
      ${still(120)}`,
    at: 0.12,
  },
  {
    do: `${start(0)}
      open('door_1');
      stand(17, 17);
      creature('dummy_1', 18, 18);
      combat.startCombat();
      await pause(900);
      ui.toggleAim();
      ui.onWorldClick(18, 18);
      document.querySelector('.wa-part:last-child').focus();`,
    at: 0.4,
  },
  { do: `${start(2)} open('door_1'); stand(16, 25); await pause(800); ui.openVossleyDialogue();`, at: 3.2 },
  {
    do: `${start(1)}
      open('door_1');
      stand(19, 26);
      await pause(900);
      ui.journey.explode();
      ${still(300)}`,
    at: 0.3,
  },
  {
    do: `${start(0)}
      open('door_1', 'door_blast');
      char.addItem('vest');
      char.equip('vest');
      char.addItem('harpoon');
      char.addItem('bolt', 5);
      char.equip('harpoon');
      stand(15, 33);
      creature('matron', 13, 35);
      combat.startCombat();
      await pause(1100);
      ui.engine.triggerAttackAnim(char, -2, 2);
      ui.engine.addFloatingText('-16', 13, 35, '#ffdd44');
      ${still(120)}`,
    at: 0.12,
  },
];
