/** Tron address that belongs to nobody here: for withdrawals that leave the exchange. */
export const OUTSIDE_ADDRESS = 'TQhqRHgEonKEYqudomS8243o3bejg8dt1d';
