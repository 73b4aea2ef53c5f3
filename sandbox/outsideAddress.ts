/** On Tron, and nobody's here: for withdrawals that leave the exchange. */
export const OUTSIDE_ADDRESS = 'TQhqRHgEonKEYqudomS8243o3bejg8dt1d';
