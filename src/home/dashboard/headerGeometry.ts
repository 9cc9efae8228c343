/** Where the header of the dashboard lies: close under the status bar, whose lower edge it may share. */
export function getHeaderGeometry(topInset: number, isiOS: boolean) {
  const barHeight = isiOS ? 44 : 56;
  const statusOffset = Math.max(0, topInset - (isiOS ? 10 : 20));
  return {
    barHeight,
    headerHeight: statusOffset + barHeight,
    paddingTop: Math.max(0, statusOffset - 15),
  };
}
