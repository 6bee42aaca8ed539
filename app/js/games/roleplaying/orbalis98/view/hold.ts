interface Turning {
  yaw: number;
  dist: number;
}

/** The right button turns the camera, the wheel brings it nearer. */
export function turnByHand(view: HTMLElement, camera: () => Turning | undefined, signal: AbortSignal): void {
  let held: number | undefined;
  const take = ({ button, clientX }: PointerEvent) => {
    if (button === 2) held = clientX;
  };
  const turn = ({ clientX }: PointerEvent) => {
    const cam = camera();
    if (held === undefined || !cam) return;
    cam.yaw -= (clientX - held) * 0.008;
    held = clientX;
  };
  const letGo = () => {
    held = undefined;
  };
  const near = ({ deltaY }: WheelEvent) => {
    const cam = camera();
    if (cam) cam.dist = Math.max(5, Math.min(16, cam.dist + Math.sign(deltaY) * 0.9));
  };
  view.addEventListener('pointerdown', take, { signal });
  view.addEventListener('pointermove', turn, { signal });
  window.addEventListener('pointerup', letGo, { signal });
  view.addEventListener('wheel', near, { signal, passive: true });
}
