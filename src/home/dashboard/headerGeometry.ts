/**
 * Size and padding of the dashboard's header, which begins close below the status bar and may overlap its
 * lower edge.
 */
export function getHeaderGeometry(topInset: number, isiOS: boolean) {
  const barHeight = isiOS ? 44 : 56;
  const statusOffset = Math.max(0, topInset - (isiOS ? 10 : 20));
  return {
    barHeight,
    headerHeight: statusOffset + barHeight,
    paddingTop: Math.max(0, statusOffset - 15),
  };
}
