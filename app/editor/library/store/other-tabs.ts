/** The tabs and windows of the browser share the library: each tells the others what it has changed there. */

const NAME = "velmora-library";

let channel: BroadcastChannel | undefined;

function openChannel(): BroadcastChannel {
  channel ??= new BroadcastChannel(NAME);
  return channel;
}

/** `id` is that of the record that was written or deleted; without one, there are several. */
export function tellOtherTabs(id?: number): void {
  openChannel().postMessage(id);
}

export function hearOtherTabs(run: (id: number | undefined) => void): void {
  openChannel().addEventListener("message", ({ data }) => run(typeof data === "number" ? data : undefined));
}
