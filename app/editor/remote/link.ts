/** How the page stands with the companion. */
export const link = {
  /** Under this name the companion knows the page. */
  instanceId: undefined as string | undefined,
  isConnected: false,
};
