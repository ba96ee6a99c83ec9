/*
 * Supplies the Italian end-user licence agreement as pure data, with no logic of its own. The text
 * is an ordered list of paragraphs, each a list of pieces that are either literal strings or
 * values taken from the shared links object. Addresses therefore come from one place, and a change
 * there reaches this text without editing the translation. Paragraphs follow the same sequence as
 * the Norwegian text, clause by clause, so the two can be compared entry by entry. Clause 40 says
 * the version in the language the user accepted prevails, unless local law differs, so a change of
 * wording here can change the terms themselves.
 */
import { links, type Wording } from '../../wording';

/**
 * Clause numbers are typed into the strings, so nothing renumbers them. Clauses 2 and 22 point to
 * 23, clause 33 to 22, clause 35 to 25, clause 39 to 19 and 20, the opening notice to 37, and the
 * unnumbered paragraph after 18 lists the clauses that outlive the contract. Inserting a clause
 * after 22 would turn 23 into 24, and those references, including the 36 to 40 range, would have
 * to move too. Apostrophes are typographic (’), which lets them sit inside single-quoted literals;
 * a straight one would end the string unless escaped.
 */
export const it: Wording = [
  [],
  ['CONTRATTO DI LICENZA CON L’UTENTE FINALE'],
  [
    'AVVISO SULLA RISOLUZIONE DELLE CONTROVERSIE. Il presente contratto è concluso tra l’utente e la società indicata come produttore sul dispositivo e sulla sua confezione («noi» e «nostro»). In caso di disaccordo si applica l’articolo 37: prima si cerca insieme una soluzione e solo dopo può decidere un tribunale. Leggere attentamente tale articolo prima di accettare.',
  ],
  [
    '1. OGGETTO DEL CONTRATTO. Il presente contratto riguarda questa app, il software eseguito sul dispositivo di archiviazione, i servizi online che li collegano e tutti gli aggiornamenti e le istruzioni che forniamo per essi, congiuntamente il «Software». Per «Dispositivo» si intende il nostro dispositivo di archiviazione usato con il Software. Per «Contenuti» si intendono le foto, i video, i documenti e gli altri file che l’utente o le persone da lui invitate conservano su un Dispositivo o inviano tramite il Software. Il Software è concesso in licenza, non venduto. Il Dispositivo è coperto da una propria garanzia limitata.',
  ],
  [
    'TOCCANDO «ACCETTO», OPPURE INSTALLANDO O UTILIZZANDO IL SOFTWARE, L’UTENTE ACCETTA IL PRESENTE CONTRATTO. CONFERMA INOLTRE DI AVER LETTO LA NOSTRA INFORMATIVA SULLA PRIVACY ALL’INDIRIZZO ',
    links.privacyInCapitals,
    ' E SI IMPEGNA A RISPETTARE LE NOSTRE NORME DI USO ACCETTABILE ALL’INDIRIZZO ',
    links.conductInCapitals,
    '.',
  ],
  [
    'SE NON ACCETTA IL PRESENTE CONTRATTO, L’UTENTE NON DEVE INSTALLARE NÉ UTILIZZARE IL SOFTWARE. PUÒ IN TAL CASO RESTITUIRE IL DISPOSITIVO AL NEGOZIO IN CUI LO HA ACQUISTATO, SECONDO LE CONDIZIONI DI RESO DI QUEST’ULTIMO E LA LEGGE APPLICABILE ALL’ACQUISTO.',
  ],
  [
    'L’utente può accettare il presente contratto solo se ha l’età per obbligarsi contrattualmente nel luogo di residenza. In caso contrario, un genitore o tutore deve leggerlo e accettarlo per suo conto. Chi utilizza il Software per un’impresa o un’altra organizzazione accetta il contratto in nome di questa e conferma di averne il potere; in tal caso «utente» indica anche tale organizzazione.',
  ],
  [
    '2. LICENZA. Finché rispetta il presente contratto, l’utente può installare e utilizzare il Software su telefoni, tablet e computer di sua proprietà o sotto il suo controllo e sul suo Dispositivo, per archiviare, visualizzare, condividere e proteggere i Contenuti. L’autorizzazione è personale, gratuita, non esclusiva e revocabile solo ai sensi dell’articolo 23. È consentita una copia di riserva del Software installabile. Conserviamo tutti i diritti non espressamente concessi dal contratto.',
  ],
  [
    '3. PRIVACY. Per funzionare, il Software necessita di alcune informazioni sull’utente, sul Dispositivo e sul loro utilizzo. La nostra informativa sulla privacy spiega che cosa raccogliamo, perché, per quanto tempo e quali scelte ha l’utente. È consultabile all’indirizzo ',
    links.privacy,
    '. I Contenuti restano sul Dispositivo. Non li esaminiamo, salvo su richiesta dell’utente, ad esempio in caso di assistenza, o per obbligo di legge.',
  ],
  [
    '4. USO ACCETTABILE. L’utente risponde dell’uso del Software da parte sua e delle persone che invita. Si impegna a rispettare le nostre norme di uso accettabile, che fanno parte del presente contratto e sono consultabili all’indirizzo ',
    links.conduct,
    '. In particolare, è vietato utilizzare il Software per violare la legge, danneggiare o molestare altri, diffondere programmi dannosi o archiviare o condividere materiale senza averne diritto.',
  ],
  [
    '5. AGGIORNAMENTI. Possiamo fornire aggiornamenti che correggono difetti, eliminano falle di sicurezza oppure aggiungono, modificano o rimuovono funzioni. Per la sicurezza del Dispositivo, il Software può cercare e installare aggiornamenti senza chiederlo ogni volta; se le impostazioni del Dispositivo consentono di sceglierne il momento, la scelta è rispettata. Alcune funzioni potrebbero non essere disponibili fino all’installazione di un aggiornamento. Gli aggiornamenti fanno parte del Software e sono soggetti al presente contratto, salvo che abbiano condizioni proprie.',
  ],
  [
    '6. SICUREZZA. Ci adoperiamo per proteggere il Software dagli attacchi, ma nessun prodotto connesso è esente da ogni rischio. L’utente è invitato a fare la sua parte: scegliere una password robusta non usata altrove, tenerla segreta, installare tempestivamente gli aggiornamenti e rimuovere le persone e i telefoni che non devono più avere accesso. Deve avvisarci subito se ritiene che qualcuno abbia usato il suo account senza autorizzazione.',
  ],
  [
    'Chi scopre una vulnerabilità nel Software è pregato di segnalarcela prima di divulgarla, affinché possiamo proteggere tutti gli utenti, scrivendo a ',
    links.securityMailInCapitals,
    ' o seguendo la procedura all’indirizzo ',
    links.security,
    '. Non agiremo legalmente contro chi cerca vulnerabilità in buona fede, non accede a dati altrui e ci concede un tempo ragionevole per intervenire.',
  ],
  [
    '7. ACCOUNT. La maggior parte delle funzioni richiede un account. L’utente si impegna a fornire dati corretti, a tenerli aggiornati e a non comunicare la password. La prima persona che configura un Dispositivo ne diventa proprietaria e può invitare, approvare e rimuovere altre persone. L’utente risponde di tutto ciò che avviene tramite il suo account, salvo che ce ne abbia segnalato l’abuso o che questo sia a noi imputabile.',
  ],
  [
    '8. CONTENUTI. I Contenuti appartengono all’utente o a chi lo ha autorizzato a usarli. Non ne rivendichiamo la proprietà. L’utente ci autorizza a trasmetterli, convertirli e mostrarli solo per quanto necessario alle funzioni che utilizza, ad esempio per creare un’anteprima, inviare un file al telefono o aprire un link condiviso. L’autorizzazione cessa con l’eliminazione dei Contenuti o la disattivazione della funzione.',
  ],
  [
    '9. CONDIVISIONE. L’utente decide chi può vedere i suoi Contenuti. Chi riceve un link di condivisione può aprirlo e inoltrarlo finché l’utente non lo rimuove. Chi ha già salvato una copia la conserva anche al termine della condivisione. Prima di condividere immagini di altre persone occorre assicurarsi del loro consenso.',
  ],
  [
    '10. DIVIETI. Salvo che la legge attribuisca un diritto inderogabile, l’utente non può: (a) copiare, vendere, noleggiare, prestare o concedere in sublicenza il Software; (b) modificarlo o ricavarne opere derivate; (c) disassemblarlo, decompilarlo o tentare altrimenti di ottenerne il codice sorgente; (d) aggirarne la sicurezza o i limiti tecnici; (e) rimuovere avvisi su diritto d’autore o marchi; o (f) usarlo per realizzare un prodotto concorrente.',
  ],
  [
    '11. SOFTWARE OPEN SOURCE. Alcune parti del Software sono rese disponibili da terzi con licenze open source. Per tali parti, in caso di differenze la licenza open source prevale sul presente contratto. Gli avvisi, e le modalità per ottenere il codice sorgente ove spettante, si trovano nelle impostazioni dell’app e nella documentazione del Dispositivo.',
  ],
  [
    '12. SERVIZI E APP DI TERZI. Il Software può funzionare con servizi, app e dispositivi non nostri, come un archivio cloud da cui importare file o un televisore su cui riprodurre un video. Ne rispondono i rispettivi produttori, e al loro utilizzo si applicano le relative condizioni e norme sulla privacy. Essi possono cambiare o cessare, e con loro le funzioni che ne dipendono.',
  ],
  [
    '13. CONSERVARE UNA SECONDA COPIA. Ogni dispositivo di archiviazione può guastarsi, andare perso o danneggiarsi. Un Dispositivo che contiene l’unica copia dei Contenuti non è un backup. Occorre conservare altrove almeno un’altra copia di tutto ciò che è importante. Prima di ripristinare, riparare, restituire o cedere un Dispositivo, copiare i Contenuti da conservare e poi cancellare il Dispositivo.',
  ],
  [
    '14. ACCESSO REMOTO. Per consentire l’accesso al Dispositivo fuori casa, il Software può far transitare dati sui nostri server o aprire una connessione tramite il router. L’accesso remoto dipende dalla connessione a Internet, dalle impostazioni di rete e da servizi che non controlliamo. Può talvolta essere lento o non disponibile.',
  ],
  [
    '15. MODIFICHE AI SERVIZI ONLINE. Possiamo modificare, limitare o cessare in tutto o in parte i servizi online, ad esempio per evoluzioni tecniche o normative, per prevenire abusi o perché un Dispositivo non è più supportato. Se una modifica priva il Dispositivo di una funzione principale, ove possibile lo comunicheremo in tempo utile, affinché l’utente possa salvare i Contenuti. I Contenuti restano sul Dispositivo e sono accessibili dalla rete domestica finché il Dispositivo e il suo software lo consentono.',
  ],
  [
    '16. COSTI. Il Software è gratuito, salvo nostra chiara indicazione contraria prima di un ordine. Il fornitore di Internet o l’operatore mobile può addebitare i dati inviati e ricevuti dal Software. Nelle impostazioni dell’app è possibile limitare i backup al Wi-Fi.',
  ],
  [
    '17. TITOLARITÀ. Il Software, il suo design e i nostri nomi, loghi e marchi appartengono a noi o ai nostri licenzianti e sono tutelati dalla legge. Il presente contratto non conferisce alcun diritto di usare i nostri nomi, loghi o marchi.',
  ],
  [
    '18. IDEE DELL’UTENTE. Siamo lieti di ricevere opinioni. Possiamo utilizzare liberamente i suggerimenti inviatici, senza compenso né obbligo di riservatezza. Si prega di non inviarci idee che si desidera tenere per sé.',
  ],
  ['Gli articoli 10, da 17 a 21, 24 e da 36 a 40 continuano ad applicarsi dopo la cessazione del contratto.'],
  ['19. ESCLUSIONE DI GARANZIE'],
  [
    'a. IL SOFTWARE È FORNITO «COSÌ COM’È» E «SECONDO DISPONIBILITÀ». SALVO QUANTO ESPRESSAMENTE PROMESSO NEL PRESENTE CONTRATTO, NOI E I NOSTRI FORNITORI NON PRESTIAMO ALCUNA GARANZIA, ESPRESSA, IMPLICITA O DI LEGGE.',
  ],
  [
    'b. IN PARTICOLARE, NON PRESTIAMO GARANZIE IMPLICITE DI COMMERCIABILITÀ, QUALITÀ SODDISFACENTE, IDONEITÀ A UNO SCOPO PARTICOLARE, TITOLARITÀ O NON VIOLAZIONE DI DIRITTI.',
  ],
  [
    'c. NON GARANTIAMO CHE IL SOFTWARE SIA SEMPRE DISPONIBILE, CHE SIA PRIVO DI DIFETTI, CHE OGNI DIFETTO SIA CORRETTO, NÉ CHE I CONTENUTI NON POSSANO MAI ANDARE PERSI O DANNEGGIARSI.',
  ],
  [
    'd. NULLA DI QUANTO DETTO O SCRITTO DA NOI, DAI NOSTRI DIPENDENTI O DAI NOSTRI RIVENDITORI COSTITUISCE GARANZIA, SALVO NOSTRA ESPRESSA CONFERMA SCRITTA IN TAL SENSO.',
  ],
  [
    'e. Tali esclusioni non pregiudicano la garanzia limitata del Dispositivo né le garanzie legali spettanti all’acquirente.',
  ],
  ['20. LIMITI DELLA NOSTRA RESPONSABILITÀ'],
  [
    'a. NOI E I NOSTRI FORNITORI NON RISPONDIAMO DI DANNI INDIRETTI, INCIDENTALI, SPECIALI, PUNITIVI O CONSEQUENZIALI, NÉ DI LUCRO CESSANTE, PERDITA DI AFFARI, PERDITA O DANNEGGIAMENTO DI CONTENUTI O COSTI DI RECUPERO DEI CONTENUTI O DI SOSTITUZIONE DEL SOFTWARE.',
  ],
  [
    'b. IN OGNI ALTRO CASO, L’IMPORTO COMPLESSIVO MASSIMO DOVUTO DA NOI E DAI NOSTRI FORNITORI IN BASE AL PRESENTE CONTRATTO È PARI AL PREZZO PAGATO PER IL DISPOSITIVO CON CUI È UTILIZZATO IL SOFTWARE.',
  ],
  [
    'c. TALI LIMITI VALGONO QUALUNQUE SIA IL TITOLO DELLA PRETESA, COMPRESA LA COLPA, E ANCHE SE ERAVAMO A CONOSCENZA DELLA POSSIBILITÀ DEL DANNO.',
  ],
  [
    'd. Nulla nel presente contratto limita o esclude la nostra responsabilità per morte o lesioni personali dovute a nostra colpa, per frode, per danni causati con dolo o colpa grave, o in ogni altro caso in cui la legge non ne consenta la limitazione o l’esclusione.',
  ],
  [
    '21. PRETESE DI TERZI. Se un terzo avanza pretese nei nostri confronti perché l’utente ha utilizzato il Software in violazione del contratto, o a causa di Contenuti da lui archiviati o condivisi, l’utente si impegna a risarcirci i danni e i costi ragionevoli che ne derivano. Per i consumatori ciò vale solo se la violazione è loro imputabile. Informeremo tempestivamente l’utente di tali pretese e non transigeremo a sue spese senza averlo prima consultato.',
  ],
  [
    '22. DURATA. Il presente contratto ha effetto dall’accettazione e dura fino alla cessazione ai sensi dell’articolo 23. L’utente può recedere in qualsiasi momento eliminando il Software da telefoni, tablet e computer e cessando di usarlo sul Dispositivo.',
  ],
  [
    '23. RISOLUZIONE DA PARTE NOSTRA. Possiamo sospendere l’accesso o risolvere il contratto in caso di violazione grave o ripetuta da parte dell’utente o se la legge ce lo impone. Salvo motivi urgenti, come un pericolo per altri, contesteremo prima la violazione e concederemo un termine ragionevole per rimediarvi.',
  ],
  [
    '24. EFFETTI DELLA CESSAZIONE. Con la cessazione del contratto viene meno l’autorizzazione a usare il Software e l’utente deve eliminarne ogni copia. Possiamo eliminare l’account dopo un tempo ragionevole. I Contenuti sul Dispositivo non ne sono toccati; si raccomanda di copiarli prima di smettere di usare il Dispositivo.',
  ],
  [
    '25. CESSIONE DEL DISPOSITIVO. Chi vende o dona il Dispositivo può trasferire con esso il software che vi è eseguito, purché cancelli i Contenuti, rimuova il Dispositivo dal proprio account, non conservi copie e il nuovo proprietario accetti il presente contratto. L’account e la licenza per questa app non sono trasferibili.',
  ],
  [
    '26. ESPORTAZIONE. Le leggi di vari paesi limitano le destinazioni del Software e i soggetti che possono usarlo. L’utente si impegna a rispettarle e conferma di non risiedere in un paese, e di non figurare in un elenco di persone, a cui il Software non può essere fornito.',
  ],
  [
    '27. ENTI PUBBLICI. Il Software è software commerciale sviluppato interamente con fondi privati. Gli enti pubblici lo ricevono con i soli diritti che il presente contratto concede a ogni altro utente.',
  ],
  [
    '28. USI PERICOLOSI. Il Software non è progettato per situazioni in cui un guasto potrebbe causare morte, lesioni o gravi danni a beni o all’ambiente, quali apparecchiature mediche, controllo di veicoli o aeromobili o impianti nucleari. Non deve essere usato in tali ambiti.',
  ],
  [
    '29. VERSIONI PRELIMINARI. Possiamo offrire funzioni contrassegnate come versione di prova, anteprima o beta. Possono non funzionare correttamente, cambiare o scomparire. Non vanno usate con Contenuti di cui non si possiede un’altra copia.',
  ],
  [
    '30. NEGOZI DI APP. Se l’app è stata scaricata da un negozio di app, il presente contratto intercorre tra l’utente e noi, non con il gestore del negozio. Il gestore non risponde dell’app e non ha obblighi di manutenzione o assistenza. L’utente deve rispettare anche le regole del negozio. Il gestore può invocare il presente articolo e farlo valere nei confronti dell’utente.',
  ],
  [
    '31. DIRITTO D’AUTORE. Le opere altrui vanno rispettate. Chi ritiene che i nostri servizi online siano usati per violare il suo diritto d’autore può inviarci una segnalazione che indichi l’opera, il luogo in cui è condivisa e i propri recapiti e confermi l’esattezza delle informazioni. Possiamo rimuovere l’accesso al materiale condiviso e chiudere gli account dei trasgressori recidivi.',
  ],
  [
    '32. MINORI. I minori possono usare il Software solo con il permesso e sotto la supervisione di un genitore o tutore, che risponde dell’uso che ne fanno. Non creiamo consapevolmente account per minori che non hanno l’età prevista dalla legge per acconsentire all’uso dei propri dati.',
  ],
  [
    '33. MODIFICHE AL CONTRATTO. Possiamo modificare il presente contratto quando cambiano il Software o la legge. Se una modifica è rilevante per l’utente, la comunicheremo nell’app o via email prima che si applichi e chiederemo di accettare la nuova versione. Se non la accetta, l’utente può cessare di usare il Software ai sensi dell’articolo 22. Le modifiche non si applicano mai a fatti anteriori.',
  ],
  [
    '34. COMUNICAZIONI. Possiamo inviare comunicazioni nell’app o all’indirizzo email dell’account. L’utente può contattarci tramite la pagina di aiuto dell’app o per posta all’indirizzo riportato sulla confezione del Dispositivo.',
  ],
  [
    '35. CESSIONE DEL CONTRATTO. Possiamo cedere il presente contratto a un’altra società che rilevi il Software, purché i diritti dell’utente non ne siano ridotti. L’utente può cederlo solo ai sensi dell’articolo 25.',
  ],
  [
    '36. LEGGE APPLICABILE. Il presente contratto è regolato dalla legge del paese in cui ha sede legale la società indicata sul Dispositivo, escluse le norme sui conflitti di legge. Non si applica la Convenzione delle Nazioni Unite sui contratti di vendita internazionale di merci. Il consumatore conserva inoltre la tutela delle norme imperative del paese di residenza.',
  ],
  [
    '37. RISOLUZIONE DELLE CONTROVERSIE. In caso di problemi, invitiamo l’utente a rivolgersi prima a noi: la nostra assistenza può risolverne rapidamente la maggior parte. Se non si trova una soluzione entro 60 giorni dalla sua comunicazione scritta, ciascuna parte può adire il giudice. Il consumatore può agire dinanzi al giudice del luogo di residenza, e noi possiamo convenirlo solo in tale foro. Restano salve le norme che consentono di rivolgersi a un organismo di tutela dei consumatori o di mediazione.',
  ],
  [
    '38. INVALIDITÀ PARZIALE; RINUNCIA. Se un giudice dichiara invalida una parte del presente contratto, il resto continua ad applicarsi. Il mancato esercizio immediato di un diritto non ne comporta la rinuncia.',
  ],
  [
    '39. DIRITTI DEI CONSUMATORI. Gli articoli 19 e 20 si applicano solo nei limiti consentiti dalla legge. Molti paesi riconoscono ai consumatori diritti che un contratto non può limitare né escludere, e nulla nel presente contratto ha tale effetto. Il consumatore conserva tutti i diritti riconosciutigli dalla legge del luogo di residenza.',
  ],
  [
    '40. INTERO ACCORDO. Il presente contratto, insieme alle norme di uso accettabile, costituisce l’intero accordo tra l’utente e noi sul Software e sostituisce tutti i precedenti. Se è stato tradotto, fa fede la versione nella lingua in cui è stato accettato, salvo diversa disposizione della legge del luogo di residenza.',
  ],
];
