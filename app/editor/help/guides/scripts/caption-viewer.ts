/** Enlarges a screenshot of the instrument guide, with its caption below. */
const viewer = document.querySelector<HTMLDialogElement>("#lesson-guide-lightbox");
const enlarged = viewer?.querySelector("img");
const caption = viewer?.querySelector("p");

for (const button of document.querySelectorAll("button.enlarge")) {
  button.addEventListener("click", () => {
    const picture = button.querySelector("img");
    // Without the dialog or one of its parts, a click does nothing.
    if (!viewer || !enlarged || !caption || !picture) return;
    enlarged.src = picture.src;
    // Falls back to an empty text, so that the caption of the picture before doesn't stay.
    caption.textContent = button.closest("figure")?.querySelector("figcaption")?.textContent ?? "";
    viewer.showModal();
  });
}
viewer?.querySelector("button")?.addEventListener("click", () => viewer.close());

/**
 * Makes this a module, which keeps its constants out of the global scope.
 */
export {};
