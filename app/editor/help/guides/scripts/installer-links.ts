/** Who reads the guide from the running editor needs no installer. */
if (location.hostname === "127.0.0.1") {
  for (const link of document.querySelectorAll<HTMLElement>(".distribution-installer")) link.hidden = true;
}

export {};
