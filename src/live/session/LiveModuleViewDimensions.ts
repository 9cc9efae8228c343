export const LiveModuleViewDimensions = {
  headerHeight: 130,
  chatContainerHeight: 100,
  toolBarHeight: 60,
  whiteboardMargin: 16,
} as const;
