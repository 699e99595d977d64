/**
 * Which copies belong to pages that are still open. Such a page holds a lock by the name of its copy's place, and the
 * browser ends the lock with the page, however that ends.
 */

const held = new Set<string>();

/** The page that has written there last has the place. */
export function holdPlace(place: string): void {
  if (held.has(place) || !("locks" in navigator)) return;
  held.add(place);
  const whileOpen = () => new Promise(() => {});
  navigator.locks.request(place, { steal: true }, whileOpen).catch(() => held.delete(place));
}

/** Without locks, as on a page that isn't served safely, no other page is known. */
export async function isHeldElsewhere(place: string): Promise<boolean> {
  if (held.has(place) || !("locks" in navigator)) return false;
  try {
    const { held: locks = [] } = await navigator.locks.query();
    return locks.some(({ name }) => name === place);
  } catch {
    return false;
  }
}
