/** The signs on the control bar. The style sheet shows one of the play button's three. */

const icon = (size: number, shape: string, className = "") =>
  `<svg viewBox="0 0 ${size} ${size}"${className && ` class="${className}"`} aria-hidden="true">${shape}</svg>`;

/**
 * `currentColor` makes the sign take the CSS text colour around it.
 */
const filled = (outline: string) => `<path fill="currentColor" d="${outline}"/>`;

/**
 * The three play signs are one string, told apart only by their classes. The loading circle is 2π
 * × 40 ≈ 251 around, so dashes of 190 and 62 leave a single gap of about a quarter.
 */
export const ICONS = {
  play:
    icon(25, filled("M0 0 25 12.5 0 25z"), "ravix-play-svg") +
    icon(25, filled("M0 0h8.5v25H0zM16.5 0H25v25h-8.5z"), "ravix-pause-svg") +
    icon(
      100,
      '<circle cx="50" cy="50" r="40" fill="none" stroke="currentColor" stroke-width="16" stroke-dasharray="190 62"/>',
      "ravix-loading-svg",
    ),
  restart: icon(25, filled("M0 0h3.5v25H0zM25 0v25L5 12.5z")),
  loop: icon(
    700,
    filled(
      "M100 360V190H450V100L640 235 450 370V280H190V360zM600 340V510H250V600L60 465 250 330V420H510V340z",
    ),
  ),
};
