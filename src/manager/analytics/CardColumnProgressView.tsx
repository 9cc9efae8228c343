import { PercentageRing } from '../PercentageRing';

interface CardColumnProgressViewProps {
  /** A whole per cent. */
  value: number;
  label: string;
}

export const CardColumnProgressView = ({ value, label }: CardColumnProgressViewProps) => (
  <PercentageRing isLabelBeside size={50} value={value} label={label} />
);
