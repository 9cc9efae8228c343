import { AppModalBox, type ModalBoxProps } from './AppModalBox';

/** The box of lists and pop-ups that open from within a small control. */
export const OverlayModalBox = (props: ModalBoxProps) => <AppModalBox {...props} />;
