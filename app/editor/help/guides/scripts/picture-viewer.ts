/** Enlarges a picture of a guide, with its caption below. */
const viewer = document.querySelector<HTMLDialogElement>("#lightbox, #lesson-guide-lightbox");
const enlarged = viewer?.querySelector("img");
const caption = viewer?.querySelector("p");

for (const button of document.querySelectorAll("button.enlarge")) {
  button.addEventListener("click", () => {
    const picture = button.querySelector("img");
    if (!viewer || !enlarged || !caption || !picture) return;
    enlarged.src = picture.src;
    enlarged.alt = picture.alt;
    caption.textContent = button.closest("figure")?.querySelector("figcaption")?.textContent ?? picture.alt;
    viewer.showModal();
  });
}
viewer?.querySelector("button")?.addEventListener("click", () => viewer.close());
// The instrument guide keeps its picture: readers come back to it with an instrument in their hands.
if (viewer?.id === "lightbox") {
  viewer.addEventListener("click", (event) => {
    if (event.target === viewer) viewer.close();
  });
}

export {};
