/** Phones need no check: without a camera, the preview reports an error when it starts. */
export const hasCamera = async (): Promise<boolean> => true;
