/*
 * Holds the Italian terms of service as an ordered list of paragraphs, each broken into pieces
 * wherever the formatting changes or an address is inserted. Headings are paragraphs made of a
 * single strong() piece, so what ties a section together is its position: the paragraphs after a
 * heading belong to it until the next one. In article 10 the bold lead-in shares an array with its
 * text, except in points e and f, where the whole clause is bold and the letter sits inside the
 * same strong() call. Addresses are read from links when the module loads, so a changed entry
 * reaches each place that uses it.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Elided articles make the joins between pieces differ. 'nell’' and 'dall’' end without a space
 * because the bold "Informativa" must follow the apostrophe directly, while 'dalla ' needs its
 * trailing space before "Politica"; renaming either document can therefore change the string
 * before it. Article 10 is linked by its letters: k raises an award that beats the last written
 * offer to at least 1.000 dollars, where the dot separates thousands, so 300 awarded against an
 * offer of 200 pays 1.000 and 1.500 pays 1.500. Point l adds legal fees in that same case, and n
 * sends a dispute to court if f cannot apply.
 */
export const it: Wording = [
  [center('TERMINI DI SERVIZIO DI KESTRAVEL')],
  [
    strong(
      'ATTENZIONE: L’ARTICOLO 10 IMPONE ALL’UTENTE DI RISOLVERE LE CONTROVERSIE CON NOI MEDIANTE ARBITRATO INDIVIDUALE E VINCOLANTE. LIMITA LE DOMANDE PROPONIBILI IN GIUDIZIO E IL TERMINE PER AGIRE ED ESCLUDE LE AZIONI COLLETTIVE.',
    ),
  ],
  [
    'Il presente contratto è concluso tra l’utente e Halvorn e le sue affiliate (congiuntamente «HVT» o «noi»). Ha per oggetto Kestravel, il nostro negozio di app per il dispositivo di archiviazione dell’utente, con il software, le pagine web e i servizi online che ne fanno parte (i «Servizi»).',
  ],
  [
    strong(
      'ACCETTANDO IL PRESENTE CONTRATTO O UTILIZZANDO I SERVIZI, L’UTENTE ACCETTA DI ESSERE VINCOLATO DA ESSO E DALL’INFORMATIVA SULLA PRIVACY DI HVT DI CUI ALL’ARTICOLO 5. IN CASO CONTRARIO, NON DEVE UTILIZZARE I SERVIZI.',
    ),
  ],
  [
    'Possiamo modificare il presente contratto. Comunicheremo le modifiche importanti prima che abbiano effetto; il successivo utilizzo dei Servizi ne costituisce accettazione. Per utilizzare i Servizi occorre avere almeno 18 anni o essere maggiorenni nel luogo di residenza.',
  ],
  [strong('1. UTILIZZO DEI SERVIZI E RELATIVI LIMITI')],
  [
    'Finché rispetta il presente contratto, concediamo all’utente una licenza personale, limitata e non esclusiva per utilizzare i Servizi con un nostro dispositivo di archiviazione di sua proprietà o al quale sia stato invitato. La licenza non è trasferibile.',
  ],
  [
    'I Servizi consentono di trovare, installare e utilizzare app per il dispositivo di archiviazione. Alcune sono realizzate da noi, altre da terzi. Un’app può avere condizioni proprie, che si aggiungono alle presenti.',
  ],
  [
    'È vietato utilizzare i Servizi per violare la legge, ledere diritti altrui, diffondere software dannoso o accedere a un sistema senza autorizzazione. È vietato ostacolare, copiare, rivendere o decodificare i Servizi, salvo nei limiti espressamente consentiti dalla legge.',
  ],
  [strong('2. DIRITTI RISERVATI A NOI E AI NOSTRI LICENZIANTI')],
  [
    'I Servizi sono concessi in licenza, non venduti. Noi e i nostri licenzianti conserviamo tutti i diritti non espressamente concessi dal presente contratto. I file dell’utente restano suoi.',
  ],
  [strong('3. DISPOSITIVI DI ALTRI PRODUTTORI')],
  [
    'Per utilizzare i Servizi può essere necessario un telefono, un computer o un altro dispositivo di terzi. Non rispondiamo di tali dispositivi e non garantiamo che i Servizi funzionino con ciascuno di essi.',
  ],
  [strong('4. AGGIORNAMENTI')],
  [
    'Possiamo aggiornare i Servizi e le app sul dispositivo di archiviazione, anche automaticamente e senza preavviso. Un aggiornamento può aggiungere, modificare o rimuovere funzioni. Il presente contratto si applica a ogni aggiornamento.',
  ],
  [strong('5. REGISTRAZIONE, DATI PERSONALI, PAGAMENTI E IMPOSTE')],
  [
    'Per utilizzare i Servizi occorre un account, i cui dati devono essere mantenuti esatti. Raccogliamo dati sull’account, sul dispositivo e sull’utilizzo dei Servizi come descritto nell’',
    strong('Informativa sulla privacy di HVT'),
    ', consultabile all’indirizzo ',
    links.privacyStatement,
    '. Quando l’utente attiva un’app di un altro produttore, comunichiamo a quest’ultimo i dati necessari all’app, come consentito dall’',
    strong('Informativa sulla privacy di HVT'),
    '. L’uso dei dati da parte di tale produttore è disciplinato dalla sua informativa e non dall’',
    strong('Informativa sulla privacy di HVT'),
    '.',
  ],
  [
    'Alcune app sono a pagamento. I pagamenti sono gestiti da un fornitore esterno secondo le sue condizioni. Gli acquisti sono definitivi, salvo diversa previsione della legge o dell’offerta.',
  ],
  [
    'Sono a carico dell’utente le imposte e i tributi sugli acquisti e sull’utilizzo dei Servizi, escluse le imposte sul nostro reddito.',
  ],
  [strong('6. CREDENZIALI DI ACCESSO')],
  [
    'L’utente deve tenere segreti nome utente e password e risponde di quanto viene fatto con il suo account. Deve avvisarci subito se ritiene che qualcuno lo abbia usato senza autorizzazione.',
  ],
  [strong('7. CONTENUTI E SERVIZI DI TERZI')],
  [
    'I Servizi possono rinviare a contenuti, app e servizi di terzi, che non controlliamo né avalliamo. Diamo seguito alle segnalazioni di violazione e possiamo chiudere gli account dei trasgressori recidivi, come previsto dalla ',
    strong('Politica sul diritto d’autore di HVT'),
    ', consultabile all’indirizzo ',
    links.copyright,
    '.',
  ],
  [
    'Decidiamo noi quali app di terzi offrire e possiamo limitarle o ritirarle in qualsiasi momento. Non garantiamo che un’app resti disponibile.',
  ],
  [strong('8. ESCLUSIONE DI GARANZIA')],
  [
    'NEI LIMITI CONSENTITI DALLA LEGGE, I SERVIZI SONO FORNITI «COSÌ COME SONO» E «SECONDO DISPONIBILITÀ». NON PRESTIAMO ALCUNA GARANZIA, ESPRESSA O IMPLICITA, COMPRESE QUELLE DI COMMERCIABILITÀ, IDONEITÀ A UNO SCOPO PARTICOLARE O NON VIOLAZIONE DI DIRITTI.',
  ],
  [
    'NON GARANTIAMO CHE I SERVIZI SIANO ININTERROTTI, SICURI O PRIVI DI ERRORI. SI RACCOMANDA DI CONSERVARE UNA COPIA SEPARATA DEI FILE. RESTANO SALVI I DIRITTI CHE LA LEGGE RICONOSCE AI CONSUMATORI.',
  ],
  [strong('9. LIMITAZIONE DI RESPONSABILITÀ')],
  [
    'NEI LIMITI CONSENTITI DALLA LEGGE, NOI E I NOSTRI LICENZIANTI NON RISPONDIAMO DI DANNI INDIRETTI, INCIDENTALI O CONSEQUENZIALI, NÉ DI PERDITE DI DATI O DI PROFITTI, DERIVANTI DAI SERVIZI.',
  ],
  [
    'LA NOSTRA RESPONSABILITÀ COMPLESSIVA È LIMITATA A QUANTO PAGATO DALL’UTENTE PER I SERVIZI NEI DODICI MESI PRECEDENTI LA PRETESA O, SE SUPERIORE, A 25 DOLLARI USA. NULLA DI QUANTO QUI PREVISTO LIMITA UNA RESPONSABILITÀ CHE PER LEGGE NON PUÒ ESSERE LIMITATA.',
  ],
  [strong('10. CONTROVERSIE E ARBITRATO')],
  [
    strong('a. Controversie.'),
    ' Per «Controversia» si intende qualsiasi pretesa o disaccordo tra l’utente e noi sui Servizi o sul presente contratto, a qualunque titolo. ',
    strong('LE PRETESE SULLA VALIDITÀ O SULLA VIOLAZIONE DI DIRITTI DI PROPRIETÀ INTELLETTUALE NON SONO CONTROVERSIE.'),
  ],
  [
    strong('b. Comunicazione di una Controversia.'),
    ' Chi solleva una Controversia deve prima scrivere all’altra parte, indicando nome, indirizzo, fatti e richieste. L’utente deve scrivere al nostro ufficio legale all’indirizzo riportato sulla confezione del dispositivo. Le parti tenteranno quindi per 60 giorni una composizione bonaria.',
  ],
  [
    strong('c. Arbitrato vincolante.'),
    ' La Controversia non risolta in tal modo è decisa da un arbitro imparziale. ',
    strong('L’UTENTE E NOI RINUNCIAMO AL DIRITTO DI FAR DECIDERE UNA CONTROVERSIA DA UN GIUDICE O DA UNA GIURIA.'),
    ' Il lodo è definitivo e può essere reso esecutivo da qualsiasi giudice competente.',
  ],
  [
    strong('d. Controversie di modesta entità.'),
    ' In alternativa, l’utente può adire il giudice per le controversie di modesta entità del luogo di residenza, se ne ricorrono i presupposti.',
  ],
  [
    strong(
      'e. TERMINE. NEI LIMITI CONSENTITI DALLA LEGGE, OGNI PRETESA DEVE ESSERE FATTA VALERE ENTRO UN ANNO DAL GIORNO IN CUI POTEVA ESSERLO PER LA PRIMA VOLTA, A PENA DI DECADENZA.',
    ),
  ],
  [
    strong(
      'f. ESCLUSIONE DELLE AZIONI COLLETTIVE. OGNI CONTROVERSIA È DECISA INDIVIDUALMENTE. NÉ L’UTENTE NÉ NOI POSSIAMO PROMUOVERE AZIONI O ARBITRATI COLLETTIVI O RAPPRESENTATIVI, NÉ ADERIRVI.',
    ),
  ],
  [
    strong('g. Regolamento e procedura.'),
    ' L’arbitrato segue il regolamento per i consumatori dell’organismo arbitrale, pubblicato all’indirizzo ',
    links.arbitration,
    ' e applicabile in quanto compatibile con il presente articolo.',
  ],
  [
    strong('h. Avvio dell’arbitrato.'),
    ' Occorre compilare la domanda di arbitrato disponibile all’indirizzo ',
    links.arbitration,
    '. Una copia va inviata a noi e una all’ufficio dell’organismo indicato all’indirizzo ',
    links.arbitration,
    ' (con i diritti di deposito).',
  ],
  [
    strong('i. Udienze.'),
    ' L’udienza si tiene per telefono o in videoconferenza, oppure di persona vicino al domicilio dell’utente se l’arbitro lo ritiene necessario. Le parti possono concordare una decisione sui soli documenti.',
  ],
  [
    strong('j. Spese.'),
    ' Sosteniamo i compensi dell’organismo e dell’arbitro e rimborsiamo i diritti di deposito, salvo che l’arbitro ritenga temeraria la pretesa dell’utente.',
  ],
  [
    strong('k. Lodo superiore alla nostra ultima offerta.'),
    ' Se l’arbitro riconosce all’utente più della nostra ultima offerta scritta, pagheremo l’importo del lodo o, se superiore, 1.000 dollari USA.',
  ],
  [
    strong('l. Spese legali.'),
    ' Nel caso dell’articolo 10.k paghiamo anche le ragionevoli spese legali dell’utente. Non chiederemo il rimborso delle nostre, salvo che l’arbitro ritenga temeraria la pretesa.',
  ],
  [
    strong('m. Facoltà di esclusione.'),
    ' L’utente può escludere l’applicazione del presente articolo scrivendoci entro 30 giorni dalla prima accettazione del contratto. Il resto del contratto rimane in vigore.',
  ],
  [
    strong('n. Separabilità.'),
    ' Se l’articolo 10.f non è applicabile a una Controversia, questa è decisa dal giudice. Se è inapplicabile un’altra parte del presente articolo, il resto continua ad applicarsi.',
  ],
  [strong('11. UTENTI PUBBLICI')],
  [
    'I Servizi sono software commerciale sviluppato con fondi privati. Gli enti del governo degli Stati Uniti, e di ogni altro governo, ricevono solo i diritti che il presente contratto concede a qualsiasi utente.',
  ],
  [strong('12. CONTROLLO DELLE ESPORTAZIONI')],
  [
    'L’utente deve rispettare le leggi su esportazioni e sanzioni applicabili ai Servizi. Non può utilizzarli in un paese, né trasferirli a un paese o a una persona, ove tali leggi lo vietino.',
  ],
  [strong('13. MANLEVA')],
  [
    'Nei limiti consentiti dalla legge, l’utente ci terrà indenni dalle pretese di terzi, comprese le ragionevoli spese legali, derivanti da una sua violazione del presente contratto o della legge nell’utilizzo dei Servizi.',
  ],
  [strong('14. CESSAZIONE')],
  [
    'L’utente può recedere in qualsiasi momento disattivando le app e cessando di utilizzare i Servizi. Possiamo sospendere o revocare l’accesso se l’utente viola il contratto o se interrompiamo i Servizi.',
  ],
  ['Con il contratto cessa anche la licenza. Gli articoli 2, 5, da 8 a 10, 13, 14 e 17 continuano ad applicarsi.'],
  [strong('15. COMPONENTI OPEN SOURCE')],
  [
    'I Servizi contengono software open source soggetto a licenze proprie. Se una di esse concede più diritti del presente contratto, prevale tale licenza.',
  ],
  [strong('16. ASSISTENZA E FEEDBACK')],
  [
    'L’assistenza sui Servizi è disponibile all’indirizzo ',
    links.support,
    '. Per le app di altri produttori occorre rivolgersi a questi ultimi. Possiamo utilizzare liberamente e senza compenso le idee e i commenti che ci vengono inviati.',
  ],
  [strong('17. DISPOSIZIONI GENERALI')],
  [
    'Il presente contratto costituisce l’intero accordo tra l’utente e noi sui Servizi. Se una sua parte è inapplicabile, il resto rimane in vigore. Il mancato esercizio di un diritto non ne comporta la rinuncia. L’utente non può cedere il contratto; noi possiamo cederlo a un avente causa. Esso è regolato dalla legge del luogo della nostra sede legale, ferma la tutela delle norme imperative del luogo di residenza dell’utente.',
  ],
  ['Ultimo aggiornamento: luglio 2018'],
];
