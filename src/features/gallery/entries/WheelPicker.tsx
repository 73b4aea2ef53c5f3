/*
 * Shows a wheel with the hours of a day, where live holds the position of the chosen hour and not
 * its text.
 */
import { WheelPicker } from '@/ui/selectors/WheelPicker';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * Runs from '00' to '23', so an index equals its hour: 9 is '09'.
 */
const hours = Array.from({ length: 24 }, (_, hour) => String(hour).padStart(2, '0'));

export const entry: GalleryEntry = {
  name: 'WheelPicker',
  from: '@/ui/selectors/WheelPicker',
  use: 'One of many values that follow each other, such as the hours of a day. In a sheet, switch off the drag of its content.',
  states: [
    {
      title: 'opened at 09',
      render: live(9, (index, onChange) => (
        <WheelPicker label="Hour" items={hours} index={index} onChange={onChange} />
      )),
    },
  ],
};
