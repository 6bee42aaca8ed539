export function openDateTime(): void {}
