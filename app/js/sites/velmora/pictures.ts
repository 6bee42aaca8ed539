/**
 * Paints the wiki's canvases with pictures from the game's engine, which is looked up afresh for
 * each call. Without an engine or its Gfx the canvas stays as it was. Clothes and plain pets are
 * fitted and centred through one helper, while a pet on its stage and a cone place themselves by
 * rules of their own.
 */
const engine = () => window.Lumeway98;

function lay(canvas: HTMLCanvasElement, picture: HTMLCanvasElement | undefined): void {
  const pen = canvas.getContext('2d');
  if (!pen || !picture) return;
  pen.imageSmoothingEnabled = false;
  pen.clearRect(0, 0, canvas.width, canvas.height);
  // The smaller ratio keeps the whole picture inside. A 32 by 16 picture on a 64 by 64 canvas gets
  // scale 2 and lands at 0, 16 as 64 by 32.
  const scale = Math.min(canvas.width / picture.width, canvas.height / picture.height);
  const [width, height] = [picture.width * scale, picture.height * scale];
  pen.drawImage(picture, (canvas.width - width) / 2, (canvas.height - height) / 2, width, height);
}

/** `dressbust:ID`, `dress:ID`, `pet:ID:VIEW` or `petstage:ID`. */
export function paintWardrobe(canvas: HTMLCanvasElement, spec: string): void {
  const game = engine();
  if (!game?.Gfx) return;
  const [kind, id = '', view = 'front-sit'] = spec.split(':');
  // Empty for an id that is no outfit; the two dress kinds then paint nothing, while the pet kinds
  // do not need it.
  const who = game.OUTFITS[id]?.who ?? '';
  if (kind === 'dressbust' && who) lay(canvas, game.Gfx.bustCanvas(who, canvas.width, id));
  else if (kind === 'dress' && who) lay(canvas, game.Gfx.figureCard(who, 3, id));
  else if (kind === 'pet') lay(canvas, game.petCanvas(id, view));
  else if (kind === 'petstage') paintPetStage(canvas.getContext('2d'), canvas, id);
}

/** A pet where it would like to sit. */
export function paintPetStage(pen: CanvasRenderingContext2D | null, canvas: HTMLCanvasElement, id: string): void {
  const game = engine();
  if (!pen || !game?.Gfx) return;
  const { width, height } = canvas;
  pen.imageSmoothingEnabled = false;
  const stage = game.petStage?.();
  if (stage) pen.drawImage(stage, 0, 0, width, height);
  const pet = game.petCanvas(id, 'front-sit');
  // A whole factor keeps the pet's pixels even: height 180 gives 4, and anything below 135 gives
  // 2.
  const scale = Math.max(2, Math.floor(height / 45));
  const wide = (pet?.width ?? 18) * scale;
  const [x, ground] = [width * 0.42, height * 0.87];
  pen.fillStyle = 'rgba(0, 0, 0, 0.3)';
  pen.beginPath();
  pen.ellipse(x, ground, wide * 0.36, 6, 0, 0, Math.PI * 2);
  pen.fill();
  if (pet) pen.drawImage(pet, x - wide / 2, ground - pet.height * scale, wide, pet.height * scale);
}

/** The stored picture of a cone, else what its painter makes of it; what fails leaves the canvas blank. */
export async function paintCone(canvas: HTMLCanvasElement, id: string): Promise<void> {
  const game = engine();
  const pen = canvas.getContext('2d');
  if (!pen || !game?.Gfx) return;
  const { width, height } = canvas;
  try {
    // A stored picture that fails to decode ends in the catch; the painter is not tried after it.
    const stored = (await game.pictures.cones())[id];
    if (stored) {
      const image = new Image();
      image.src = stored;
      await image.decode();
      pen.drawImage(image, 0, 0, width, height);
    } else {
      const painted = game.Gfx.coneArt(id, width, height);
      if (painted) pen.drawImage(painted, 0, 0, width, height);
    }
  } catch {
    pen.clearRect(0, 0, width, height);
  }
}
